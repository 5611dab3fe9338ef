/*
 * Follows the block's place on the screen and switches its highlight and buttons as it enters or
 * leaves the middle third. HideBlock and ShowBlock start routines that play the way out and in.
 * While isShowing is set, Frame leaves the block alone; both routines clear it at their end, and
 * tracking goes on.
 */
#include "game/shelf/tournament/TournamentBlockBehavior.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Animator.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/shelf/menu/rooms/PlayersButtonScript.h"

#include <cmath>

namespace {

// On a screen 900 pixels wide, the block is near from 300 to 600.
constexpr float nearMiddle = 1 / 3.0f; // of the screen's width, from each side
constexpr float inMiddle = 20;         // pixels
constexpr float secondsOfMove = 0.4f;

}

void TournamentBlockBehavior::Fields(FieldList& f) {
    f("UICamera", UICamera);
    f("rTransform", rTransform);
    f("childBlock", childBlock);
    f("buttons", buttons);
}

void TournamentBlockBehavior::Started() {
    if (!rTransform) rTransform = &Object();
    // Without a block set in the fields, the first child is taken, so there must be one.
    if (!childBlock) childBlock = Object().Children().front();
    InitAgain();
}

void TournamentBlockBehavior::InitAgain() {
    isDisabled = true;
    isCentered = isMoving = isShowing = false;
}

Animator& TournamentBlockBehavior::ChildAnimator() const {
    return *childBlock->Get<Animator>();
}

// --- In the carousel

glm::vec3 TournamentBlockBehavior::GetScreenPosition() const {
    return UICamera->WorldToScreen(rTransform->WorldPosition());
}

// Also stores the answer, within 20 pixels of the middle on either side.
bool TournamentBlockBehavior::IsCentered() {
    isCentered = std::abs(GetScreenPosition().x - static_cast<float>(Screen::Size().x) / 2) <= inMiddle;
    return isCentered;
}

void TournamentBlockBehavior::Frame() {
    if (isMoving || isShowing) return;
    const float place = GetScreenPosition().x / static_cast<float>(Screen::Size().x);
    const bool isNear = place >= nearMiddle && place <= 1 - nearMiddle;
    // The two are equal just when the state is out of date: near but disabled, or away but
    // enabled. The animator and buttons are thus touched on a change and not in every frame.
    if (isNear == isDisabled) SetEnabled(isNear);
    isCentered = isNear && IsCentered();
}

void TournamentBlockBehavior::SetEnabled(bool isEnabled) {
    isDisabled = !isEnabled;
    ChildAnimator().Set(isEnabled ? "Highlighted" : "Normal", true);
    for (const Ref<PlayersButtonScript>& each : buttons) isEnabled ? each->Enable() : each->Disable();
}

// --- In and out, with its screen

void TournamentBlockBehavior::HideBlock(bool isNowShowing, Ref<SceneObject> pressed) {
    isShowing = isNowShowing;
    button = pressed;
    ChildAnimator().Set("HideBigBlock", true);
    Start(Leave());
}

// Waits in steps of 0.4 seconds until the animator has left the state it was in at the start, so
// the way out may take longer than one step.
Routine TournamentBlockBehavior::Leave() {
    const std::string before = ChildAnimator().State();
    do {
        co_await Seconds(secondsOfMove);
    } while (ChildAnimator().State() == before);
    // The menu is told only if the block was leaving with its screen and a button had asked for
    // it.
    if (isShowing && button && MainMenuManager::I) MainMenuManager::I->menuHistory->FinishSwitchHide();
    isShowing = false;
}

void TournamentBlockBehavior::ShowBlock(bool isNowShowing, Ref<SceneObject> pressed) {
    isShowing = isNowShowing;
    button = pressed;
    isMoving = false;
    // Counts as disabled from here on, so that Frame lights the block up again if it stands near
    // the middle once Come has ended.
    isDisabled = true;
    Start(Come());
}

Routine TournamentBlockBehavior::Come() {
    ChildAnimator().Set("ShowBigBlock", true);
    // Undoes the zero scale that PrepareForShowRotation has set.
    Object().SetScale(1);
    co_await Seconds(secondsOfMove);
    isShowing = false;
}

void TournamentBlockBehavior::PrepareForShowRotation() {
    childBlock->SetActive(true);
    Object().SetScale(0);
    // Keeps Frame from switching the block while it is still shrunk to nothing.
    isShowing = true;
}
