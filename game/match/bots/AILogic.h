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

    // For a bot that thinks ahead: to lay what it has chosen, or to draw if nothing fits, or to pass.
    void CustomMove(const TableBoneDescription& position) { PickTheBone(position); }
    void PickFromBoneyard() { Start(Move(0)); }

protected:
    void Created() override;

private:
    Routine Move(float pause);
    Routine GetBoneFromBoneyard(Bone bone);
    PlayerBehavior& Player() const;

    Ref<IDataService> dataService;
    Difficulty difficulty = Difficulty::Easy;
};
