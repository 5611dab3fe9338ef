// What fingers do to a tile.
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/ads/AdManagerBase.h"
#include "game/ads/ShowAdsConditions.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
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
#include <utility>

namespace {

constexpr float gluedSeconds = 0.2f;        // a finger that stays so long has picked the tile up
constexpr float secondTapSeconds = 0.25f;   // to turn or lower it
constexpr double simpleBoneWaitingTime = 1; // a finger that rests so long begins a new throw
constexpr float handHeight = 0.11f;         // of the screen, above the rack
constexpr float swipe = 3;                  // times farther along the hand than out of it
constexpr float flick = 1.5f;               // times farther out of the hand than along it
constexpr float flickScreenHeights = 120;   // the shortest flick is one part of so many
constexpr double flickSeconds = 0.05;       // between its last movement and the release
constexpr float otherDirection = 80;        // degrees
constexpr glm::vec3 lift{0, 0.1f, 0.27f};   // towards the player, and up the screen
constexpr float activeZoneHeight = 0.75f;   // of the screen, below a banner

// One that is seen.
bool HasBanner(IDataService& data) {
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    return ads && ads->IsBannerLoaded && ads->IsBannerVisible && ShowAdsConditions::ShouldShowAdsBanner(data);
}

}

// In the first match.
bool SimpleBone::IsRefused() const {
    return Level::I->tutorialGame && Level::I->tutorialGame->Refuses(bone);
}

// --- Taps

void SimpleBone::PointerDown(const PointerEvent& event) {
    finger = event.position;
    if (IsOnBoneyard()) {
        if (!Level::I->BoneyardScript->CanDraw() || Level::I->IsCutOff()) return;
        JumpFromTheBoneyard();
        SoundManager::PlayOneShot(SoundEffectType::BonePicked);
    } else if (IsInHand() && !isPointerGlued) {
        isPointerGlued = true;
        CallLater(gluedSeconds, &SimpleBone::DetachBone);
    }
}

void SimpleBone::DetachBone() {
    if (isPointerGlued) SoundManager::PlayOneShot(SoundEffectType::BonePicked);
}

void SimpleBone::PointerClick(const PointerEvent&) {
    if (!IsInHand() || isSpinning) return;
    if (++mouseClicks > 1) return;
    Lift();
    CallLater(secondTapSeconds, &SimpleBone::CheckMouseDoubleClick);
    if (CanBeLaid()) ShowWhereItFits();
}

void SimpleBone::ShowWhereItFits() {
    Level::I->TableScript->RemoveHalos();
    haloShown = true;
    Level::I->MyPlayer().ShowHalos(*this);
    Level::I->PickedBone = this;
    ShowOnlyNearestHalo();
}

// One tap lays the tile where there is no doubt. Two turn it, or put it back in a sorted hand.
void SimpleBone::CheckMouseDoubleClick() {
    const int clicks = std::exchange(mouseClicks, 0);
    if (!IsInHand() || isSpinning || clicks == 0) return;
    if (clicks > 1) {
        if (Level::I->PickedBone == this) ForgetHalos();
        if (dataService->Settings().General.IsAutoSort()) return Lower();
        Fly(SpinMe());
    } else if (Level::I->IsCutOff()) {
        ForgetHalos();
        Lower();
    } else if (!CanBeLaid()) {
        Fly(SpinMe());
    } else if (Level::I->PickedBone == this) {
        PlayByTap();
    }
}

void SimpleBone::PlayByTap() {
    TableScript& table = *Level::I->TableScript;
    // Else its places stay bright until the player drags it to one or taps that.
    if (!table.IsValidForSingleBoneTap(bone) || table.halos.empty()) return;
    const auto distance = [&](const Ref<HaloScript>& halo) {
        return glm::distance(halo->Object().WorldPosition(), Object().WorldPosition());
    };
    LayAt(**std::ranges::min_element(table.halos, {}, distance));
}

void SimpleBone::LayAt(HaloScript& target) {
    if (!CanBeLaid() || IsRefused()) {
        ForgetHalos();
        return Lower();
    }
    haloShown = false;
    Level::I->ScrollView3D->CreatePlaceholder(*this);
    target.ConnectToParent(*this);
    target.Highlight();
    Stop(localMove);
    SetState(BoneState::Dragging);
    Level::I->MakeCurrentMove(&target, *this);
}

void SimpleBone::Lift() {
    for (const Ref<SimpleBone>& other : Level::I->MyPlayer().simpleBones) other->Lower();
    isLifted = true;
    Object().SetWorldPosition(Object().WorldPosition() + lift);
    if (chosenFrame) chosenFrame->SetActive(true);
}

void SimpleBone::Lower() {
    if (!isLifted) return;
    isLifted = false;
    Object().SetWorldPosition(Object().WorldPosition() - lift);
    if (chosenFrame) chosenFrame->SetActive(false);
}

void SimpleBone::ForgetHalos() {
    haloShown = false;
    Level::I->TableScript->RemoveHalos();
}

void SimpleBone::ShowOnlyNearestHalo() {
    const TableScript& table = *Level::I->TableScript;
    for (const Ref<HaloScript>& halo : table.halos) halo->Show();
    const Ref<HaloScript> nearest = table.NearestHalo(*this);
    if (nearest) nearest->Highlight();
    const Ref<HaloScript> before =
        std::exchange(haloBelow, nearest && table.LiesOver(*this, *nearest) ? nearest : nullptr);
    if (haloBelow && haloBelow != before) SoundManager::PlayOneShot(SoundEffectType::BoneOverHalo);
}

// --- Dragging

void SimpleBone::DragBegin(const PointerEvent& event) {
    startDragging = true;
    mouseClicks = 0;
    finger = event.position;
    ResetStartPoint();
    if (isSpinning || !IsInHand()) return; // it may have been laid since the finger went down

    isPointerGlued = false;
    Level::I->PickedBone = nullptr;
    ForgetHalos();
    Stop(localMove);
    Lower();
    const glm::vec2 way = event.position - event.pressPosition;
    dontDrag = std::abs(way.x) > swipe * std::abs(way.y);
    if (!dontDrag) {
        Level::I->PickedBone = this;
        Level::I->ScrollView3D->CreatePlaceholder(*this);
        SetState(BoneState::Dragging);
        Level::I->ScrollView3D->RearrangeLayout(false);
    }
    for (const Ref<SimpleBone>& other : Level::I->MyPlayer().simpleBones) {
        if (other != this && other->IsDragging()) other->StartReturnToHand();
    }
}

void SimpleBone::Drag(const PointerEvent& event) {
    finger = event.position;
    lastChange = event.change;
    lastMoveTime = Clock::Time();
    if (IsOnBoneyard() || IsFlying() || IsOnTable()) return;
    if (!IsDragging() || dontDrag) return Level::I->ScrollView3D->Scroll(event.change.x);

    FollowFinger(event.position);
    if (CanBeLaid() && IsOutOfHand()) {
        if (!haloShown) {
            haloShown = true;
            Level::I->MyPlayer().ShowHalos(*this);
        }
        if (IsChangingDirection(event.change)) ResetStartPoint();
        ShowOnlyNearestHalo();
    } else if (haloShown) {
        ForgetHalos();
    }
    RepositionHandBones();
}

// A little above the hand, exactly under the finger, but not over a banner.
void SimpleBone::FollowFinger(glm::vec2 position) {
    if (HasBanner(*dataService))
        position.y = std::min(position.y, activeZoneHeight * static_cast<float>(Screen::Size().y));
    const Ray ray = Level::I->CameraMain->RayThrough(position);
    const float height = Level::I->ScrollView3D->Object().WorldPosition().y +
                         dataService->Settings().GameplayConstants.BoneSize.y + lift.y;
    Object().SetWorldPosition(ray.from + ray.direction * (height - ray.from.y) / ray.direction.y);
}

bool SimpleBone::IsOutOfHand() const {
    const Camera& camera = *Level::I->CameraMain;
    return camera.WorldToViewport(Object().WorldPosition()).y -
               camera.WorldToViewport(Level::I->ScrollView3D->Object().WorldPosition()).y >
           handHeight;
}

// In a hand that is not sorted, the tile takes the place over which it is held.
void SimpleBone::RepositionHandBones() {
    const Ref<SceneObject> place = Level::I->ScrollView3D->PlaceHolder;
    if (dataService->Settings().General.IsAutoSort() || !place || IsOutOfHand()) return;
    const float width = dataService->Settings().GameplayConstants.BoneSize.y;
    const float away = Object().WorldPosition().x - place->WorldPosition().x;
    if (std::abs(away) <= width / 2) return;
    const int last = static_cast<int>(place->Parent()->Children().size()) - 1;
    const int index = std::clamp(place->Index() + static_cast<int>(2 * away / width), 0, last);
    if (index == place->Index()) return;
    place->SetIndex(index);
    Level::I->ScrollView3D->RearrangeLayout(true);
}

bool SimpleBone::IsChangingDirection(glm::vec2 change) const {
    const glm::vec2 way = finger - initPress;
    const float lengths = glm::length(change) * glm::length(way);
    if (lengths < 1e-15f) return false;
    return glm::degrees(std::acos(std::clamp(glm::dot(change, way) / lengths, -1.0f, 1.0f))) > otherDirection;
}

// A throw is measured from the last rest, or the last change of direction.
void SimpleBone::ResetStartPoint() {
    initPress = finger;
    dragStartTime = lastMoveTime = Clock::Time();
}

void SimpleBone::LateFrame() {
    if (startDragging && IsDragging() && Clock::Time() - lastMoveTime >= simpleBoneWaitingTime) {
        lastChange = {};
        ResetStartPoint();
    }
}

// --- Letting go

// What is not in the hand goes back there. What has been laid flies on.
void SimpleBone::LetGo() {
    isPointerGlued = haloShown = startDragging = false;
    mouseClicks = 0;
    Lower();
    const std::vector<Bone>& hand = dataService->Match().MyPlayerInfo().bones;
    const bool isLaid = IsFlying() && std::ranges::find(hand, bone) == hand.end();
    if (!IsInHand() && !isLaid) StartReturnToHand();
}

void SimpleBone::PointerUp(const PointerEvent& event) {
    isPointerGlued = haloShown = startDragging = false;
    if (!IsDragging()) return;
    mouseClicks = 0;
    finger = event.position;
    if (CanBeLaid() && !IsRefused()) {
        if (const Ref<HaloScript> target = CanMoveToNearestPosition()) {
            return Level::I->MakeCurrentMove(target, *this);
        }
    }
    Level::I->TableScript->RemoveHalos();
    StartReturnToHand();
}

// Most screens tell of a release only when the finger has stopped.
bool SimpleBone::IsFlicked() const {
    const float shortest = static_cast<float>(Screen::Size().y) / flickScreenHeights;
    return Clock::Time() - lastMoveTime <= flickSeconds && glm::length(lastChange) > shortest &&
           lastChange.y >= flick * std::abs(lastChange.x);
}

Ref<HaloScript> SimpleBone::CanMoveToNearestPosition() {
    if (!IsOutOfHand()) {
        if (!IsFlicked()) return nullptr;
        // It is thrown before it has shown where it fits.
        if (Level::I->TableScript->halos.empty()) Level::I->MyPlayer().ShowHalos(*this);
    }
    const float seconds = static_cast<float>(Clock::Time() - dragStartTime);
    return Level::I->TableScript->ThrowTargetHalo(*this, finger - initPress, seconds, initPress);
}
