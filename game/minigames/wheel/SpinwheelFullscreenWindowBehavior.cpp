/*
 * Wraps the base window's show and hide in an entrance and an exit animation. Opening prepares the
 * wheel, telling it whether the player lacks a token, and scrolls the menu beneath to the
 * mini-games. Closing makes the wheel leave and ends the mini-games' progress before the exit has
 * played. Destruction ends that progress as well, so it also covers a scene that goes without
 * HideWindow.
 */
#include "game/minigames/wheel/SpinwheelFullscreenWindowBehavior.h"

#include "engine/scene/Animator.h"
#include "game/data/IDataService.h"
#include "game/data/MiniGamesData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/minigames/FreeTokenNotices.h"
#include "game/minigames/wheel/AfterSpinwheel.h"
#include "game/minigames/wheel/SpinwheelWindow.h"

#include <utility>

namespace {

constexpr int placeInRow = 1;       // of the mini-games
constexpr float moveSeconds = 0.8f; // in, and out

}

void SpinwheelFullscreenWindowBehavior::Fields(FieldList& f) {
    FullscreenWindowBehavior::Fields(f);
    f("window", window);
    f("animator", animator);
}

void SpinwheelFullscreenWindowBehavior::ShowWindow() {
    window->Init(!CanPlay());
    Start(Show());
    Start(ShowFreeTokenNotices());
    // Without a menu there is nothing to scroll, but the window itself has been started by now.
    if (!MainMenuManager::I) return;
    MainMenuManager::I->info->GetWindow<BigBlocksGrid>(::WindowType::MiniGameScreen)
        ->SetScrollToElement(placeInRow);
}

// The menu's own button promises a free spin: whoever comes by it pays with no token of his own.
bool SpinwheelFullscreenWindowBehavior::CanPlay() const {
    // Reading the mark also clears it, so a later opening by another way is not taken for a free
    // one. A second call may therefore answer differently, and ShowWindow asks once.
    const bool isForFree = std::exchange(dataService->MiniGames().SpinWheelFromNewButton, false);
    return isForFree ? dataService->User().freeToken : dataService->User().HasAnyToken();
}

Routine SpinwheelFullscreenWindowBehavior::Show() {
    animator->Fire("ShowWindow");
    co_await Seconds(moveSeconds);
    FullscreenWindowBehavior::ShowWindow();
}

void SpinwheelFullscreenWindowBehavior::HideWindow() {
    // Comes first, because a Show that is still waiting would otherwise call the base's ShowWindow
    // in the middle of the exit.
    StopAllRoutines();
    window->Leave();
    dataService->MiniGames().StopMiniGamesProgress();
    animator->Fire("HideWindow");
    CallLater(moveSeconds, &SpinwheelFullscreenWindowBehavior::EndHide);
}

// Also if it could not open.
void SpinwheelFullscreenWindowBehavior::Destroyed() {
    dataService->MiniGames().StopMiniGamesProgress();
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    // The menu may have gone before this scene, and then nobody is left to tell.
    if (menu) menu->Object().Get<AfterSpinwheel>()->WheelHasGone();
}
