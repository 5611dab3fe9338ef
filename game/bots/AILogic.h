#pragma once
#include "engine/scene/Component.h"
#include "game/bots/AiLogicSetting.h"
#include "game/table/TableBoneDescription.h"

#include <optional>

class IDataService;
class PlayerBehavior;

// Plays a seat without a player: it thinks for a while, decides, and then draws, passes or lays a tile as a
// player would.
class AILogic : public Component {
public:
    void SetAiSettings(const AiLogicSetting& setting) { difficulty = setting.Difficulty; }
    // With a tile it lays that one if it can, as in the first match.
    void StartMove(std::optional<Bone> moveBone, float pause);
    void PickTheBone(TableBoneDescription position);

protected:
    void Created() override;

private:
    Routine Move(float pause);
    Routine GetBoneFromBoneyard(Bone bone);
    PlayerBehavior& Player() const;

    Ref<IDataService> dataService;
    Difficulty difficulty = Difficulty::Easy;
};
