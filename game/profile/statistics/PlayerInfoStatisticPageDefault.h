#pragma once
#include "game/profile/statistics/PlayerInfoStatisticPageBase.h"

#include <string_view>

class PlayerInfoBonesBlock;
class PlayerInfoRingsBlock;
class PlayerInfoStatisticElement;
class Text;

// The player's matches, what he has collected, and the tile skins and rings he can use.
class PlayerInfoStatisticPageDefault : public PlayerInfoStatisticPageBase {
public:
    static constexpr std::string_view OwnAvatarId = "own"; // his photo, which nobody can collect

    void Fields(FieldList& f) override;

protected:
    void Init() override;

private:
    void ShowGames();
    void ShowCollection();
    void ShowAchievements();

    Ref<Text> totalGame;
    Ref<Text> winRate;
    Ref<PlayerInfoStatisticElement> winCount;
    Ref<PlayerInfoStatisticElement> loseCount;
    Ref<PlayerInfoStatisticElement> forfeitCount;
    Ref<PlayerInfoRingsBlock> rings;
    Ref<PlayerInfoBonesBlock> bones;
    Ref<Text> itemCount;
    Ref<Text> achievementCount;
};
