/*
 * Moves a block in and out with its screen and, in between, follows its distance from the middle
 * frame by frame. ShowBlock and HideBlock each run a routine in the shared appearance handle, and
 * isShowing keeps Frame out until it ends. After that Frame decides between three stages: away
 * from the middle, lit up, and centred with working buttons. A tap goes by the same isDisabled
 * flag that Frame sets.
 */
#include "game/menu/cards/BigBlockBehavior.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/ui/sound/SoundManager.h"

#include <cmath>

namespace {

// Parts of the screen's width.
constexpr float middle = 0.5f;
// On a screen from 0 to 1 the block is lit from 0.4 to 0.6, and its buttons can work from 0.45 to
// 0.55.
constexpr float nearMiddle = 0.1f;
constexpr float inMiddle = 0.05f;

constexpr float slowEnough = 250; // units a second, for the buttons to work

}

void BigBlockBehavior::Fields(FieldList& f) {
    BlockBehavior::Fields(f);
    f("buttons", buttons);
    f("mainMenuButtonBehavior", mainMenuButtonBehavior);
}

void BigBlockBehavior::Created() {
    BlockBehavior::Created();
    animator = childBlock->Get<Animator>();
    bbGrid = Object().GetUp<BigBlocksGrid>();
    if (!mainMenuButtonBehavior) mainMenuButtonBehavior = Object().GetDown<MainMenuButtonScript>(true);
}

// --- In and out, with its screen

void BigBlockBehavior::PrepareForShowRotation() {
    childBlock->SetActive(false);
    // Frame and taps are held off from here until ShowBlock has played its animation.
    isShowing = true;
}

void BigBlockBehavior::ShowBlock() {
    // A hiding routine left running would switch childBlock off again after it has been shown.
    Stop(appearance);
    isDisabled = true;
    if (WayToMiddle() > nearMiddle) SetButtonInteractable(false);
    childBlock->SetActive(true);
    // On an inactive object no routine starts, so isShowing must not stay true: nothing would
    // clear it.
    isShowing = IsActive();
    if (isShowing) appearance = Start(Show());
}

Routine BigBlockBehavior::Show() {
    animator->Set("ShowBigBlock", true);
    co_await Seconds(animator->LengthOf("ShowBigBlock"));
    isShowing = false;
    // Lights the block up right away if it stands near the middle; isShowing has to be false by
    // then, or Frame would return at once.
    Frame();
}

void BigBlockBehavior::HideBlock() {
    Stop(appearance);
    SetButtonInteractable(false);
    isShowing = IsActive() && childBlock->IsActive();
    if (isShowing) appearance = Start(LeaveScreen());
}

Routine BigBlockBehavior::LeaveScreen() {
    animator->Set("HideBigBlock", true);
    co_await Seconds(animator->LengthOf("HideBigBlock"));
    isShowing = false;
    // From here on Frame does nothing, as it skips a block whose childBlock is off.
    childBlock->SetActive(false);
}

void BigBlockBehavior::Disabled() {
    isShowing = false;
    isDisabled = true;
    isCentered = false;
    areButtonsBlocked = false;
    // Undoes what LeaveScreen or PrepareForShowRotation did, so the block is not left empty when
    // it is next enabled.
    childBlock->SetActive(true);
}

// --- In the row

glm::vec3 BigBlockBehavior::GetScreenPosition() const {
    const Ref<Camera> camera = MainMenuManager::I ? MainMenuManager::I->uiCamera : nullptr;
    // Without a camera each coordinate is 0.5, so WayToMiddle gives 0 and the block counts as
    // centred.
    return camera ? camera->WorldToViewport(Object().WorldPosition()) : glm::vec3(middle);
}

float BigBlockBehavior::WayToMiddle() const {
    return std::abs(GetScreenPosition().x - middle);
}

void BigBlockBehavior::Frame() {
    if (isShowing || !childBlock->IsActive()) return;
    const float away = WayToMiddle();
    const bool isNear = away <= nearMiddle;
    // Only crossing the border sets the animator; otherwise the highlight would start anew in each
    // frame.
    if (isNear && isDisabled) {
        isDisabled = false;
        HighlightBlock();
    } else if (!isNear && !isDisabled) {
        isDisabled = true;
        animator->Set("Normal", true);
    }
    // At x = 0.57 the way is 0.07, so the block is lit but its buttons do not work. At 0.53 they
    // do, once the row moves slower than 250.
    isCentered = away <= inMiddle && bbGrid->ScrollSpeed() < slowEnough;
    SetButtonInteractable(isCentered && !areButtonsBlocked);
}

void BigBlockBehavior::HighlightBlock() {
    OnCentering.Raise(this);
    animator->Set("Highlighted", true);
    litUpAt = Clock::Time() + animator->LengthOf("Highlighted");
}

// Whoever presses a button beside the middle means its card.
void BigBlockBehavior::SetButtonInteractable(bool isNow) {
    for (const Ref<Button>& button : buttons) {
        button->isInteractable = isNow;
        // Goes by being lit, not by isNow, so the buttons of a lit block stay on while they cannot
        // be pressed yet.
        button->SetOn(!isDisabled);
    }
}

// A tap on one beside the middle only leads it there.
bool BigBlockBehavior::IsInWayOf(const SceneObject&) const {
    if (isShowing) return true;
    if (isDisabled || !mainMenuButtonBehavior) return false;
    // Holds back taps on a lit block until its highlight has played, and while screens change.
    return Clock::Time() < litUpAt ||
           (MainMenuManager::I && MainMenuManager::I->menuHistory->CanNotSwitchWindow());
}

void BigBlockBehavior::PointerClick(const PointerEvent&) {
    // Being lit is enough for a press here, even where the block's own buttons still wait for it
    // to be centred and slow.
    if (isDisabled) {
        bbGrid->ScrollToElement(this, false);
    } else {
        PressMenuButton();
    }
}

void BigBlockBehavior::PressMenuButton() {
    if (!mainMenuButtonBehavior || !mainMenuButtonBehavior->IsActive()) return; // it is locked
    SoundManager::PlayOneShot(SoundEffectType::ButtonClick);
    mainMenuButtonBehavior->Press();
}
