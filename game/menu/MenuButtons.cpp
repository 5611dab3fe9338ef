/*
 * Buttons of the main menu that pass their clicks on to MenuHistory or remember a game's card. The
 * corner buttons also watch the current window and play an animation when they become wanted or
 * unwanted.
 */
#include "game/menu/MenuButtons.h"

#include "engine/scene/Animator.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/WindowTypeUtility.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/services/Services.h"

void CornerButton::Fields(FieldList& f) {
    ButtonBase::Fields(f);
    f("animator", animator);
}

// The window is polled each frame, but the animator is fired only on a change. As isEnabled starts
// out true, a button that is wanted from the start fires nothing, while an unwanted one gets
// HideButton on its first frame.
void CornerButton::Frame() {
    const bool isWanted = IsWanted(MenuHistory::CurrentWindow());
    if (isWanted == isEnabled) return;
    isEnabled = isWanted;
    animator->Fire(isWanted ? "ShowButton" : "HideButton");
}

bool BackButton::IsWanted(WindowType window) const {
    return WindowTypeUtility::IsRoomScrollWindow(window) || window == WindowType::MiniGameScreen ||
           window == WindowType::OfflineGameScreen || window == WindowType::TournamentScroll;
}

void BackButton::Click() {
    MainMenuManager::I->menuHistory->Back();
}

void SettingsButton::Click() {
    MainMenuManager::I->menuHistory->GoToScreen(MainMenuManager::I->abTestContainer->settingsWindowA);
}

void CloseChallengeButton::Click() {
    MainMenuManager::I->menuHistory->Back();
}

void BigBlockSaver::SaveBlock() const {
    // A card without a type leaves the block saved earlier untouched.
    if (mainMenuBlockType == MainMenuBlockType::None) return;
    Services::Get<IDataService>()->Promotions().SaveCenteredBlock(mainMenuBlockType);
}

void BigBlockSaver::Fields(FieldList& f) {
    ButtonBase::Fields(f);
    f("mainMenuBlockType", mainMenuBlockType);
    // Bound to Click, which does nothing but call SaveBlock, so the action and a press have the
    // same effect.
    f.Action("SaveBlock", &BigBlockSaver::Click);
}
