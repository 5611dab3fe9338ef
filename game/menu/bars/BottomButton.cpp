/*
 * Gives a button of the bottom bar its role, and does what that role asks when it is pressed.
 * PrepareForNewState starts SwitchButton, which takes on the new role at once but hides, redraws
 * and shows the button over time. Neither press leads anywhere while isDisabled is set. The
 * routine shares that flag with BlockButton and ReleaseButton, so it may be cleared from outside
 * only when no change is running.
 */
#include "game/menu/bars/BottomButton.h"

#include "engine/input/TapBarrier.h"
#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/minigames/chips/FreeChipsButton.h"
#include "game/services/Services.h"
#include "game/store/offers/OfferManager.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>

namespace {

constexpr float secondsOfFullscreen = 0.5f; // until a window that fills the screen is gone

void GoTo(WindowType window) {
    MainMenuManager::I->info->OpenWindow(window);
}

}

void BottomButton::ButtonLabelSprite::Fields(FieldList& f) {
    f("state", state);
    f("label", label);
    f("sprite", sprite);
}

void BottomButton::Fields(FieldList& f) {
    f("currentState", currentState);
    f("allowedStates", allowedStates);
    f("labelSprites", labelSprites);
    f("image", image);
    f("text", text);
    f("animator", animator);
    f.Action("Press", &BottomButton::Press);
    f.Action("PressOpenFreeChips", &BottomButton::PressOpenFreeChips);
}

void BottomButton::Started() {
    FillLabel();
}

void BottomButton::FillLabel() {
    const auto look = std::ranges::find(labelSprites, currentState, &ButtonLabelSprite::state);
    // A role without an entry in labelSprites keeps the picture and text that were there before.
    if (look == labelSprites.end()) return;
    image->picture = look->sprite;
    text->Object().Get<LocalizedUIText>()->ReinitializeLocalization(look->label);
}

// --- Another role

void BottomButton::PrepareForNewState(BottomButtonState state, bool isFromFullscreen) {
    // During a change currentState is already the role it leads to, so asking for that role again
    // lets the change go on instead of starting it over.
    if (state == currentState || std::ranges::find(allowedStates, state) == allowedStates.end()) return;
    ForgetTapOn(Object());
    // Two changes at once would both drive the animator and isDisabled, so the older one ends
    // first.
    Stop(switchRoutine);
    switchRoutine = Start(SwitchButton(state, isFromFullscreen));
}

Routine BottomButton::SwitchButton(BottomButtonState state, bool isFromFullscreen) {
    isDisabled = true;
    // Has to be read before currentState is overwritten: a button that had no role has nothing to
    // hide.
    const bool wasThere = currentState != BottomButtonState::None;
    currentState = state;
    if (wasThere) {
        animator->Set("HideButton", true);
        co_await Seconds(animator->LengthOf("HideButton"));
    }
    // Without a role it stays hidden, and isDisabled stays true.
    if (state == BottomButtonState::None) co_return;
    // If HideButton lasts 0.3 seconds, the new picture comes after 0.3 + 0.5 = 0.8 seconds, or
    // after 0.5 if there was no role before.
    if (isFromFullscreen) co_await Seconds(secondsOfFullscreen);
    FillLabel();
    animator->Set("ShowButton", true);
    co_await Seconds(animator->LengthOf("ShowButton"));
    isDisabled = false;
}

void BottomButton::BlockButton() {
    isDisabled = true;
}

void BottomButton::ReleaseButton() {
    // A running change clears isDisabled itself at its end. Clearing it here would let the new
    // role be pressed while the old picture still shows.
    if (!Switching()) isDisabled = currentState == BottomButtonState::None;
}

// --- What it does

void BottomButton::Press() {
    // Press hands itself over as the callback, so a call that comes after the question goes
    // through these checks again.
    if (isDisabled || MainMenuManager::I->AskToLeaveMiniGame({this, &BottomButton::Press})) return;
    MainMenuManager::I->menuHistory->NullCurrentTab();
    switch (currentState) {
    case BottomButtonState::Settings: return GoTo(WindowType::Setting);
    case BottomButtonState::Shop: MainMenuManager::I->info->ResetStoreNext(); return GoTo(WindowType::Store);
    case BottomButtonState::Leaderboard: return GoTo(WindowType::Leaderboards);
    case BottomButtonState::FreeChips: return Object().Get<FreeChipsButton>()->OnClick();
    case BottomButtonState::Back: return MainMenuManager::I->menuHistory->Back();
    case BottomButtonState::Reconnect: return MainManager::I->Reconnect();
    case BottomButtonState::Update: return MainManager::I->GotoStoreForUpdate();
    case BottomButtonState::OfferBanner:
        if (MainManager::I && !Situation::LostConnectionMain() && OfferManager::I)
            OfferManager::I->PressBanner();
        return;
    case BottomButtonState::None:
    case BottomButtonState::RingsScreen: return;
    }
}

void BottomButton::PressOpenFreeChips() {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::FreeChipsButton);
    if (isDisabled || MainManager::PresentState() == GameState::TournamentsLobby) return;
    if (MainMenuManager::I->AskToLeaveMiniGame({this, &BottomButton::PressOpenFreeChips})) return;
    if (MenuHistory::CurrentWindow() == WindowType::FreeChips) return;
    // Comes after the check above, so a press on the free-chips window itself closes no dialogs.
    DialogManager::Instance->CloseAllOpenDialogs();
    GoTo(WindowType::FreeChips);
}
