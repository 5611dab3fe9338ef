#pragma once
#include "engine/scene/Component.h"
#include "game/table/TableBoneDescription.h"

#include <vector>

class HaloScript;
class IDataService;
class NetworkService;
class PlayerUI;
class SimpleBone;
struct AiLogicSetting;

// A player's place at the table, with his tiles: the player's own hand, or an opponent's, which nobody sees
// before the end of a round.
class PlayerBehavior : public Component {
public:
    Ref<PlayerUI> UIData; // his panel
    std::vector<Ref<SimpleBone>> simpleBones;

    bool IsAI() const; // a bot plays here
    void SetRobot(const AiLogicSetting& setting);

    // --- The hand

    void InitData() { simpleBones.clear(); }
    void ClearBones();
    bool HasAcceptableBones();
    void BlockBones();
    void BlockOtherBones(const SimpleBone& tile);
    void UnblockBones();
    void UnblockBoneyardBones();
    // What the player drags, or has in the air, goes back to his own hand.
    static void ResetAllFlyingBones();
    void OnMissTurn() { ResetAllFlyingBones(); }

    // --- His turn

    void Pass();
    // With a boneyard that is empty he may have to pass.
    void CheckIfCanTakeMore(int playerIndex);
    void OnBoneBoneyardPick(const Bone& bone);  // the server tells that he has drawn it
    void BoneyardPickNetwork(const Bone& bone); // and is told that the player has
    void PutTableBone(TableBoneDescription tableBoneDescription);

    // --- Where a tile can go. They give the only place, or none if there are several.

    Ref<SceneObject> ShowHalos(SimpleBone& pickedTile);
    Ref<SceneObject> PickTheBone(const TableBoneDescription& position); // for a bot: nobody sees it
    // What the open ends would add up to.
    int CountingPossiblePointsOnTable(const TableBoneDescription& position) const;

    // --- His portrait

    void SetLeaverAvatar();
    void SetDefaultAvatar();
    void SetAvatar(); // the player's own

protected:
    void Created() override;
    void LateFrame() override;

private:
    static Ref<SimpleBone> FindFlying(const Bone& bone);
    HaloScript& MakeHalo(const TableBoneDescription& position, bool isSeen);
    Ref<SceneObject> GetFirstTargetHaloPosition(SimpleBone& pickedTile);
    Ref<SceneObject> GetOneTargetHaloPosition(const TableBoneDescription& position);
    bool ShowsPlaces() const;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
