/*
 * Turns each switch of the window into the Show or Hide state of a panel's animator. Enabled
 * fetches the animator and subscribes to the switches; Started then applies the window that is
 * already open, for which no event may come any more.
 */
#include "game/menu/bars/FrontPanelController.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Button.h"
#include "game/menu/ScreenSwitcherMainMenu.h"

#include <algorithm>
#include <array>

namespace {

// A window missing here hides the top panel, so a new screen that needs the panel has to be added.
constexpr std::array withTopPanel = {
    WindowType::PlayerScreen,      WindowType::Store,
    WindowType::Setting,           WindowType::PlayerInfo,
    WindowType::RoomScroll,        WindowType::TournamentScroll,
    WindowType::MainMenuScroll,    WindowType::OfflineGameScreen,
    WindowType::MiniGameScreen,    WindowType::HiLoMinigame,
    WindowType::SpinwheelMiniGame, WindowType::ScratcherMiniGame,
    WindowType::Leaderboards,      WindowType::RoomScrollTwo,
    WindowType::RoomScrollFour,    WindowType::RingsScreen,
    WindowType::FreeChips,
};

}

void FrontPanelController::Fields(FieldList& f) {
    f("type", type);
}

void FrontPanelController::Enabled() {
    animator = Object().Get<Animator>();
    ScreenSwitcherMainMenu::OnScreenSwitched.AddForNow(this, &FrontPanelController::OnScreenSwitchedHandler);
}

void FrontPanelController::Started() {
    OnScreenSwitchedHandler(ScreenSwitcherMainMenu::CurrentWindow());
}

void FrontPanelController::OnScreenSwitchedHandler(WindowType newWindow) {
    // For a bottom panel this is false whatever the window, so it is told to hide at each switch.
    const bool isSeen =
        type == FrontPanelType::Top && std::ranges::find(withTopPanel, newWindow) != withTopPanel.end();
    animator->Set(isSeen ? "Show" : "Hide", true);
}

void FrontPanelController::SetInteractibleToButtons(bool value) {
    // The buttons are looked up at each call, so ones added since the last call are reached too.
    for (const Ref<Button>& button : Object().GetAllDown<Button>(true)) button->isInteractable = value;
}
