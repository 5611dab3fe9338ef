/*
 * Opens and closes the window around the game. Opening lets the animation play before the base
 * window is shown and the rounds start; closing stops the routines, settles the tiles and destroys
 * the object once the hide animation has had its time.
 */
#include "game/minigames/hilo/HiLoFullscreenWindowBehavior.h"

#include "engine/scene/Animator.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/minigames/FreeTokenNotices.h"
#include "game/minigames/hilo/HiLoBonesContainer.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float showSeconds = 0.8f;
constexpr float hideSeconds = 0.5f;
constexpr int placeInRow = 2; // among the mini-games

}

void HiLoFullscreenWindowBehavior::Fields(FieldList& f) {
    FullscreenWindowBehavior::Fields(f);
    f("bonesQuadContainer", bonesQuadContainer);
    f("animator", animator);
}

void HiLoFullscreenWindowBehavior::ShowWindow() {
    if (IsShown) return;
    Object().SetActive(true);
    Start(Open());
}

Routine HiLoFullscreenWindowBehavior::Open() {
    animator->Set("ShowWindow", true);
    co_await Seconds(showSeconds);
    FullscreenWindowBehavior::ShowWindow();
    bonesQuadContainer->ShowBoneBeforGame();
    co_await ShowFreeTokenNotices();
}

void HiLoFullscreenWindowBehavior::HideWindow() {
    if (hiding) return;
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    const Ref<BigBlocksGrid> games =
        menu ? menu->info->GetWindow<BigBlocksGrid>(::WindowType::MiniGameScreen) : nullptr;
    if (games) games->SetScrollToElement(placeInRow);
    // Open may still be waiting for its animation. Stopped here, it can't start the rounds in a
    // window that is closing.
    StopAllRoutines();
    FullscreenWindowBehavior::HideWindow();
    bonesQuadContainer->HideWindow();
    animator->Set("HideWindow", true);
    // The handle also serves as the mark that closing has begun, which makes further calls return
    // at the top.
    hiding = CallLater(hideSeconds, &HiLoFullscreenWindowBehavior::EndHide);
}

void HiLoFullscreenWindowBehavior::EndHide() {
    if (SoundManager::I) SoundManager::I->StopSound();
    Object().Destroy();
}
