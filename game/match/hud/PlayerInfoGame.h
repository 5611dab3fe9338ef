#pragma once
#include "engine/scene/Component.h"

#include <cstddef>

class Image;
class Json;
class PlayerInfoStatisticElement;
class Text;
struct GamesInfo;
struct ProfileInfoServer;

// What a player's profile tells the others at the table.
class PlayerInfoGame : public Component {
public:
    void Init(const ProfileInfoServer& profile);
    void ShowAchievements(const Json& achievements); // how often each was reached
    void ShowOwnProfile();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void ShowGames(const GamesInfo& games);
    void ShowAchieved(std::ptrdiff_t reached, std::size_t all);
    void ShowCollection(const ProfileInfoServer& profile);
    void UpdateCurrencyInfo(); // of the player's own, whenever it changes

    Ref<Text> totalGame;
    Ref<Text> winRate;
    Ref<Image> ring;
    Ref<PlayerInfoStatisticElement> winCount;
    Ref<PlayerInfoStatisticElement> loseCount;
    Ref<PlayerInfoStatisticElement> forfeitCount;
    Ref<Text> chipsAmount;
    Ref<Text> goldBonesAmount;
    Ref<Image> country;
    Ref<Text> playerName;
    Ref<Text> itemsCount;
    Ref<Text> achievementsCount;
    bool isPlayer = false;
};
