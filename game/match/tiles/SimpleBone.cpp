/*
 * Keeps a tile's state and what follows from it: touch, tint, shadow, and whether it may be
 * played. SetState() is the centre: it stores the state, tells the listeners, sets the shadows and
 * then does what the new state asks for, such as joining the table or the boneyard's list.
 * Blocking and unblocking read that state, because a tile in the hand is treated differently from
 * one elsewhere. The isAcceptable flag is only a note of the last check, so CanBeLaid() asks the
 * match again.
 */
#include "game/match/tiles/SimpleBone.h"

#include "engine/draw/MeshView.h"
#include "engine/input/HitBox.h"
#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/scenery/ShadowFactory.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr Color blocked = {0.47f, 0.47f, 0.47f};

}

void SimpleBone::Created() {
    dataService = Services::Get<IDataService>();
    view = Object().Get<MeshView>();
    box = Object().Get<HitBox>();
    rackShadow = Object().Find("rackShadow");
    chosenFrame = Object().Find("chosen");
    // Comes last, as it uses the parts found above. It leaves the tile touchable and marked as
    // acceptable.
    SetState(BoneState::None);
}

void SimpleBone::SetState(BoneState newState) {
    // Stored first, since the calls below ask for the state. Listeners run before the tile has
    // entered any list of its new place.
    state = newState;
    OnStateSet.Raise();
    if (rackShadow) rackShadow->SetActive(IsInHand());
    SetShadow(state != BoneState::None && !IsInHand());

    switch (state) {
    case BoneState::None: UnblockBone(); break;
    case BoneState::Dragging: BlockBone(); break;
    case BoneState::InHand:
        Level::I->ScrollView3D->AddElement(Object());
        EnableCollisions();
        break;
    case BoneState::OnTable: JoinTable(); break;
    case BoneState::OnBoneyard: Level::I->BoneyardBones.push_back(this); break;
    case BoneState::Flying:
        // Has to be done here, because BlockBone() leaves the material of a flying tile alone.
        SetFullMaterial();
        BlockBone();
        break;
    }
}

void SimpleBone::JoinTable() {
    Level& level = *Level::I;
    Ref<TableBone> placed = Object().Get<TableBone>();
    if (!placed) placed = &Object().Add<TableBone>();
    level.TableScript->TakeRecord(*placed);
    level.TableScript->TableBones.push_back(placed);
    BlockBone();
    for (const Ref<PlayerBehavior>& player : level.Players) {
        // A tile is in one hand at most, so the search ends with the first that gave it up.
        if (std::erase(player->simpleBones, this) > 0) break;
    }
    Object().SetParent(&level.TableScript->Object());
    if (!level.IsRebuildingTable) level.VisualizeMove(bone);
}

void SimpleBone::SetShadow(bool isShown) {
    // Created() gets here through SetState(), so a missing level or table is let pass.
    if (!Level::I || !Level::I->TableScript) return;
    const Ref<ShadowFactory> shadows = Level::I->TableScript->shadowFactory;
    if (!shadows) return;
    if (isShown) {
        shadows->TurnShadowOn(Object(), !IsOnTable());
    } else {
        shadows->TurnShadowOff(Object());
    }
}

// --- Whether it can be played. In the hand a blocked tile can still be touched, elsewhere it can't.

void SimpleBone::BlockBone() {
    if (state == BoneState::None) return;
    if (IsInHand()) return BlockBoneInHand();
    DisableCollisions();
    if (!IsFlying()) SetFullMaterial();
    // A tile on its way keeps its tint and its isAcceptable; one on the table or in the boneyard
    // gets its plain colour and loses the flag.
    if (IsDragging() || IsFlying()) return;
    UnblockMaterial();
    isAcceptable = false;
}

void SimpleBone::UnblockBone() {
    EnableCollisions();
    UnblockMaterial();
    if (!IsInHand() && !IsDragging()) SetFullMaterial();
    // A boneyard tile is unblocked to be drawn, not laid, so its flag stays as it was.
    if (!IsOnBoneyard()) isAcceptable = true;
}

void SimpleBone::BlockBoneInHand() {
    EnableCollisions();
    BlockMaterial();
    isAcceptable = false;
}

void SimpleBone::UnblockBoneInHand() {
    EnableCollisions();
    UnblockMaterial();
    isAcceptable = true;
}

void SimpleBone::BlockMaterial() {
    if (view) view->color = blocked;
}

void SimpleBone::UnblockMaterial() {
    if (view) view->color = {};
}

void SimpleBone::SetFullMaterial() {
    for (const Ref<SceneObject>& part : {Ref<SceneObject>(&Object()), rackShadow}) {
        const Ref<MeshView> seen = part ? part->Get<MeshView>() : nullptr;
        // A shared material is left alone, so no copy is made just to reset it.
        if (seen && seen->material.IsOwn()) seen->material.OwnCopy().SetNumber("_Border", 0);
    }
}

// The match may have gone on while the tile was away.
void SimpleBone::ShowInHandWhetherItFits() {
    const MatchData& match = dataService->Match();
    match.MayLay(match.myPlayerIndex, bone) ? UnblockBoneInHand() : BlockBoneInHand();
}

bool SimpleBone::CanBeLaid() const {
    const MatchData& match = dataService->Match();
    return isAcceptable && Level::I->IsOpenForMoves() && match.MayLay(match.myPlayerIndex, bone);
}

void SimpleBone::SetTouchable(bool isTouchable) {
    if (box) box->SetOn(isTouchable);
}

bool SimpleBone::CheckAcceptable() {
    const TableTrain::Values open = dataService->Match().table.GetFreeValues();
    Level::I->TableScript->SetFreeNumbers(open);
    // With 3 and 5 open, 5-1 is acceptable and 6-2 is not. With no open values the flag keeps what
    // it had.
    if (!open.empty()) isAcceptable = open.Has(bone.Top()) || open.Has(bone.Bottom());
    return isAcceptable;
}
