// How tiles fly. A flight lasts a second, divided by its pace.
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/match/tutorial/TutorialGame.h"
#include "game/table/MatchData.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace {

constexpr glm::vec3 up{0, 1, 0}, left{-1, 0, 0}, forward{0, 0, 1};
constexpr float looseYaw = 5; // how far a tile may lie askew, in degrees, if the line needn't be tight
constexpr float looseRestructure = 3;
constexpr float hopOutOfHand = 0.8f; // over the tiles beside it
constexpr float spinPace = 5;
constexpr float spinYaw = 180;

float Arc(float t) {
    // 0 at both ends and 1 half-way. The last frame usually overshoots; without the clamp a t of
    // 1.1 would give about -0.31 and push the tile below its path.
    return std::sin(glm::pi<float>() * std::clamp(t, 0.0f, 1.0f));
}

// Only the turn about the upright axis, in degrees.
float YawOf(glm::quat rotation) {
    const glm::vec3 right = rotation * glm::vec3(1, 0, 0);
    // A turn of +90 takes the x axis to -z, hence the minus.
    return glm::degrees(std::atan2(-right.z, right.x));
}

void Play(SoundEffectType sound) {
    SoundManager::PlayOneShot(sound);
}

}

void SimpleBone::Fly(Routine newFlight) {
    // Two flights at once would both write the position. A stopped one never reaches its last
    // steps, such as setting the final state, so whatever replaces it must do that.
    Stop(flight);
    flight = Start(std::move(newFlight));
}

float SimpleBone::Pace() const {
    // The share of the flight that this frame covers. With an acceleration of 2, a setting of 1
    // and frames of 0.02 seconds it is 0.04, so the flight takes 25 frames or half a second.
    return acceleration * dataService->Settings().GameplayConstants.MatchAnimationAcceleration *
           Clock::Delta();
}

// A double looks the same either way round. So that it does not spin for nothing, it starts the way that is
// nearer to how it will lie.
void SimpleBone::FaceShorterWay() {
    if (!bone.IsDouble()) return;
    const glm::quat now = Object().WorldRotation();
    const glm::quat turned = now * glm::angleAxis(glm::pi<float>(), up);
    // targetRotation must be set before this. The sign is dropped because a quaternion and its
    // negative are the same turn. A double at 170 degrees bound for 0 is first set to 350 and then
    // turns by only 10.
    const auto nearness = [&](glm::quat rotation) { return std::abs(glm::dot(rotation, targetRotation)); };
    if (nearness(turned) > nearness(now)) Object().SetWorldRotation(turned);
}

void SimpleBone::FinishMovement() {
    Object().SetWorldRotation(targetRotation);
    Object().SetWorldPosition(targetPosition);
}

// --- To the table

const Bone& SimpleBone::PickByAI() {
    Play(SoundEffectType::BonePicked);
    Object().SetParent(&Level::I->CurrentPlayer().Object());
    return bone;
}

void SimpleBone::PlaceOnTable(Ref<SceneObject> target) {
    SetState(BoneState::Flying);
    if (!target) return;
    Level::I->CurrentPlayer().BlockOtherBones(*this);
    // The target need not be a halo; only a halo ties the tile to the one that it will hang on.
    if (const Ref<HaloScript> halo = target->Get<HaloScript>()) halo->ConnectToParent(*this);
    // The place is copied, so the flight does not depend on the target afterwards.
    targetPosition = target->WorldPosition();
    targetRotation = target->WorldRotation();
    Fly(FlyToTable());
}

void SimpleBone::FlyToNearestHalo(HaloScript& halo) {
    targetPosition = halo.Object().WorldPosition();
    targetRotation = halo.Object().WorldRotation();
    halo.ConnectToParent(*this);
    halo.Highlight();
    halo.Show();
    Level::I->TableScript->DestroyOtherHalos(halo);
    ScrollView3d& hand = *Level::I->ScrollView3D;
    // The gap kept for the tile goes first, so that the hand closes up over it when it is
    // rearranged.
    if (hand.PlaceHolder) hand.PlaceHolder->DestroyNow();
    hand.RearrangeLayout(false);
    hand.Reset();
    // Lower may shift the tile, so the place where the player let go is kept and restored;
    // otherwise the flight would start with a jump.
    const glm::vec3 lifted = Object().WorldPosition();
    Lower();
    Object().SetWorldPosition(lifted); // from where it flies on
    Fly(FlyToTable());
}

Routine SimpleBone::FlyToTable() {
    if (Level::I->PickedBone == this) Level::I->PickedBone = nullptr;
    acceleration = dataService->Match().IsMyTurn() ? 2 : 1.5f;
    SetState(BoneState::Flying);
    // While the table is rebuilt there is nothing to watch: the tile is put down at once, without
    // sound or slant, and the OnTable state below is not reached.
    if (Level::I->IsRebuildingTable) {
        FinishMovement();
        co_return;
    }
    FaceShorterWay();
    const glm::vec3 start = Object().WorldPosition();
    // A point straight over the target at half the starting height: from 4 above the target it is
    // 2 above. The second loop lowers the tile from there.
    const glm::vec3 above = targetPosition + up * ((start.y - targetPosition.y) / 2);
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Pace();
        // The power of 1.5 makes the start gentle: at a quarter of the time an eighth of the way
        // is done.
        Object().SetWorldPosition(glm::mix(start, above, std::min(t * std::sqrt(t), 1.0f)) +
                                  up * hopOutOfHand * Arc(t));
        // The turn is finished half-way through the flight, when the factor reaches 1.
        Object().SetWorldRotation(
            glm::slerp(Object().WorldRotation(), targetRotation, std::min(2 * t, 1.0f)));
    }
    Play(SoundEffectType::BonePlaced);
    const float askew =
        dataService->Settings().General.IsTightLine() ? 0 : Random::Range(-looseYaw, looseYaw);
    // Only the upright turn is kept, so the tile lies flat, up to 5 degrees askew unless the line
    // is tight.
    targetRotation = RotationFromAngles({0, YawOf(targetRotation) + askew, 0});
    for (float t = 0; t < 1; co_await NextFrame()) {
        // Eight times as fast as the flight, for a short drop.
        t += Pace() * 8;
        Object().SetWorldPosition(glm::mix(Object().WorldPosition(), targetPosition, std::min(t, 1.0f)));
        Object().SetWorldRotation(
            glm::slerp(Object().WorldRotation(), targetRotation, std::min(2 * t, 1.0f)));
    }
    FinishMovement();
    SetState(BoneState::OnTable);
}

void SimpleBone::Land() {
    // Cuts a flight short and does what its end would have done. The targets must already be set
    // by whoever started the flight.
    Stop(flight);
    FinishMovement();
    SetState(BoneState::OnTable);
}

// --- Over the table

void SimpleBone::MoveToRestructure(glm::vec3 position, glm::quat rotation) {
    targetPosition = position;
    targetRotation = rotation;
    Fly(Restructuring());
}

// Hops to its new place in the line, a little faster or slower than its neighbours.
Routine SimpleBone::Restructuring() {
    const glm::vec3 start = Object().WorldPosition();
    const float distance = glm::distance(start, targetPosition);
    const bool isTight = dataService->Settings().General.IsTightLine();
    // A tile that is practically in place is left alone, its angle included, so it gets no new
    // random slant after each move.
    if (distance > 0.01f) {
        FaceShorterWay();
        const glm::quat turned = Object().WorldRotation();
        const float askew = isTight ? 0 : Random::Range(-looseRestructure, looseRestructure);
        targetRotation = RotationFromAngles({0, YawOf(targetRotation) + askew, 0});
        // For a tiny shift, 500 completes the move in one ordinary frame. Otherwise the pace
        // varies by a tenth, so the tiles do not hop in step.
        acceleration = distance < 0.2f ? 500 : 2 * Random::Range(0.9f, 1.1f);
        float soundAt = Random::Range(0.1f, 0.3f);
        for (float t = 0; t < 1; co_await NextFrame()) {
            t += Pace();
            if (t > soundAt) {
                // No later t can exceed this, so the sound is played once.
                soundAt = INFINITY;
                Play(SoundEffectType::BonePlaced);
            }
            const glm::vec3 hop = distance < 0.2f ? glm::vec3(0) : up * 2.0f * Arc(t);
            Object().SetWorldPosition(glm::mix(start, targetPosition, std::min(t, 1.0f)) + hop);
            // The turn is done after a fifth of the time, mostly before the hop gets high.
            Object().SetWorldRotation(glm::slerp(turned, targetRotation, std::min(5 * t, 1.0f)));
        }
    }
    // Also reached when the tile did not move. TableScript allows no move while any tile still
    // bears this mark.
    if (const Ref<TableBone> placed = Object().Get<TableBone>()) placed->SetRotating(false);
}

void SimpleBone::PrepareForFlight() {
    Object().SetActive(true);
    // Without a parent, a hand or player that moves cannot drag the tile along.
    Object().SetParent(nullptr);
    targetPosition = calculatedTargetPosition;
    UnblockMaterial();
    SetFullMaterial();
    DisableCollisions();
}

void SimpleBone::FlyToCalculatedPosition() {
    PrepareForFlight();
    Fly(MoveBone());
}

Routine SimpleBone::MoveBone() {
    SetState(BoneState::Flying);
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Pace();
        // Each step starts from where the tile is now, so it sets off fast and slows down. With
        // steps of 0.25, what remains of the way is 75, 37.5, about 9 and 0 percent.
        Object().SetWorldPosition(glm::mix(Object().WorldPosition(), targetPosition, std::min(t, 1.0f)));
    }
}

// --- In the hand

void SimpleBone::StandInHand() {
    // The two settings are opposite, so the larger number points the same way on each tile: 2-5
    // and 5-2 stand alike.
    Object().SetAngles(bone.Top() < bone.Bottom() ? glm::vec3(0, -90, 90) : glm::vec3(0, 90, -90));
}

void SimpleBone::MoveToLocally(glm::vec3 localPosition) {
    Lower();
    // An older move is stopped even if the tile is already in place, or it would carry it off
    // again.
    Stop(localMove);
    if (Object().Position() == localPosition) return;
    localMove = Start(MoveBoneLocally(localPosition));
}

Routine SimpleBone::MoveBoneLocally(glm::vec3 localPosition) {
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Pace();
        Object().SetPosition(glm::mix(Object().Position(), localPosition, std::min(t, 1.0f)));
    }
}

void SimpleBone::StartReturnToHand() {
    SetState(BoneState::Flying);
    // Fly stops only the flight. A move within the hand runs on its own and would pull against it.
    Stop(localMove);
    Fly(ReturnToHand());
}

Routine SimpleBone::ReturnToHand() {
    Play(SoundEffectType::BoneUnselected);
    ScrollView3d& hand = *Level::I->ScrollView3D;
    if (hand.PlaceHolder) targetPosition = hand.PlaceHolder->WorldPosition();
    // The present turn becomes the target, so that FinishMovement does not bring back the angle of
    // an earlier flight.
    targetRotation = Object().WorldRotation();
    acceleration = 15;
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Pace();
        Object().SetWorldPosition(glm::mix(Object().WorldPosition(), targetPosition, std::min(t, 1.0f)));
    }
    // The index must be read before the placeholder is destroyed, because the tile takes over that
    // very place in the hand.
    const int place = hand.PlaceHolder ? hand.PlaceHolder->Index() : -1;
    if (hand.PlaceHolder) hand.PlaceHolder->DestroyNow();
    Object().SetParent(hand.contentHolder);
    Object().SetIndex(place);
    // After the change of parent, so that the tile ends at the intended place in the world.
    FinishMovement();
    SetState(BoneState::InHand);
    ShowInHandWhetherItFits();
    hand.RearrangeLayout(true);
    Level::I->CameraMovement().ZoomOutAndCenter(*Level::I->TableScript);
    if (Level::I->tutorialGame) Level::I->ShowOnlyMove(); // once more
}

Routine SimpleBone::SpinMe() {
    isSpinning = true;
    DisableCollisions();
    const glm::quat start = Object().WorldRotation();
    const glm::quat end = glm::angleAxis(glm::radians(spinYaw), up) * start;
    for (float t = 0; t < 1; co_await NextFrame()) {
        // Runs on the clock alone, without the match's animation setting: half a turn in a fifth
        // of a second.
        t += Clock::Delta() * spinPace;
        Object().SetWorldRotation(glm::slerp(start, end, std::min(t, 1.0f)));
    }
    Lower();
    isSpinning = false;
    EnableCollisions();
}

// --- Out of the boneyard

void SimpleBone::JumpFromTheBoneyard() {
    if (Level::I->tutorialGame) Level::I->tutorialGame->SwapBoneyard(*this);
    MatchData& match = dataService->Match();
    // The match is updated before the tile takes off, so the rules already count it as the
    // player's while it flies.
    match.CurrentPlayerInfo().AddBone(bone);
    match.RemoveFromBoneyard(bone);
    Level::I->UpdateUIBones();
    Level::I->CurrentPlayer().BoneyardPickNetwork(bone);
    FlyToMover();
}

// A player may lay it while it still flies.
void SimpleBone::FlyToMover() {
    Fly(FlyFromBoneyard());
}

Routine SimpleBone::FlyFromBoneyard(int playerIndex) {
    const MatchData& match = dataService->Match();
    // The seat for which it sets out: the turn may have passed on when it arrives.
    const bool isDraw = playerIndex < 0;
    const int seat = isDraw ? match.currentPlayerIndex : playerIndex;
    const Ref<PlayerBehavior> player = Level::I->Players.at(static_cast<std::size_t>(seat));
    const Ref<BoneyardScript> boneyard = Level::I->BoneyardScript;
    // Taken off the list before the boneyard refreshes its count.
    std::erase(Level::I->BoneyardBones, this);
    boneyard->UpdateBonesNumber();
    boneyard->BlockBones();
    Play(SoundEffectType::BoneFlyingFromBoneyard);

    Ref<SceneObject> mark;
    if (isDraw) mark = &boneyard->LeaveMark(Object());
    // At a setting of 1 a flight to the own hand takes 0.4 seconds, or 0.25 in fast mode. An
    // opponent's draw is slowed further down to a whole second, or half of one.
    acceleration = Level::I->IsFastMode() ? 4 : 2.5f;
    if (match.IsMyPlayer(seat)) {
        co_await FlyToPlayer();
    } else {
        const bool isFar = isDraw || dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive;
        if (isDraw) acceleration = Level::I->IsFastMode() ? 2 : 1;
        // Worked out, the far start lies at (10, 0, -25) from the player and the near one at (20,
        // 0, -5).
        co_await FlyToOpponent(player,
                               isFar ? -25.0f * forward - 10.0f * left : -5.0f * forward - 20.0f * left);
    }
    if (mark) boneyard->TakeMark(*mark);
    if (match.IsMyPlayer(seat)) {
        ArriveInHand(*player);
    } else {
        // An opponent's tile is hidden on arrival and kept under that player's object.
        Object().SetActive(false);
        Object().SetParent(&player->Object());
        // The tile may be in the list already, and must not be there twice.
        if (std::ranges::find(player->simpleBones, this) == player->simpleBones.end()) {
            player->simpleBones.push_back(this);
        }
    }
}

// To the place that is kept free for it, face up from half-way on.
Routine SimpleBone::FlyToPlayer() {
    const Ref<ScrollView3d> hand = Level::I->ScrollView3D;
    hand->CreatePlaceholder(*this);
    // Sorting comes after the placeholder exists, so that the gap opens where the tile belongs.
    Level::I->SortBones();
    if (CheckAcceptable()) {
        Level::I->BoneyardScript->MoveFromTable();
        hand->Scroll(*hand->PlaceHolder);
    }
    SetState(BoneState::Flying);
    const glm::vec3 start = Object().WorldPosition();
    targetRotation = RotationFromAngles({0, 90, 0});
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Pace();
        // Read anew in each frame, because the hand may scroll or be rearranged meanwhile. If the
        // placeholder is gone, the last target holds.
        if (hand->PlaceHolder) targetPosition = hand->PlaceHolder->WorldPosition();
        Object().SetWorldPosition(glm::mix(start, targetPosition, std::min(t, 1.0f)) + up * 1.5f * Arc(t));
        Object().SetWorldRotation(
            glm::slerp(Object().WorldRotation(), targetRotation, std::min(2 * t, 1.0f)));
    }
}

// From beyond the edge of the table, in a wide bow.
Routine SimpleBone::FlyToOpponent(Ref<PlayerBehavior> player, glm::vec3 startOffset) {
    SetState(BoneState::Flying);
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Pace();
        const glm::vec3 target = player->Object().WorldPosition();
        // The path is measured from the player alone: wherever the tile lay, it appears at the
        // offset in the first frame and ends exactly at the player.
        Object().SetWorldPosition(glm::mix(target + startOffset, target, std::min(t, 1.0f)) +
                                  left * 10.0f * Arc(t));
    }
}

void SimpleBone::ArriveInHand(PlayerBehavior& player) {
    ScrollView3d& hand = *Level::I->ScrollView3D;
    // As on a return to the hand, the index is taken before the placeholder goes.
    const int place = hand.PlaceHolder ? hand.PlaceHolder->Index() : -1;
    if (hand.PlaceHolder) hand.PlaceHolder->DestroyNow();
    Object().SetParent(hand.contentHolder);
    Object().SetIndex(place);
    SetState(BoneState::InHand);
    if (std::ranges::find(player.simpleBones, this) == player.simpleBones.end())
        player.simpleBones.push_back(this);
    // Only now is the tile in both the hand and the player's list, so the sorting can include it.
    Level::I->SortBones();

    ShowInHandWhetherItFits();
    const MatchData& match = dataService->Match();
    // What follows depends on the new tile: one that fits is scrolled into view, otherwise the
    // boneyard opens for another draw, or the player passes if it is his move and nothing can be
    // played.
    if (isAcceptable) {
        hand.Scroll(Object());
        if (Level::I->tutorialGame) Level::I->ShowOnlyMove();
    } else if (match.HasToDraw(match.myPlayerIndex)) {
        player.UnblockBoneyardBones();
    } else if (match.IsToMove(match.myPlayerIndex) && !match.CanPlay()) {
        Level::I->BoneyardScript->MoveFromTable();
        player.Pass();
    }
}
