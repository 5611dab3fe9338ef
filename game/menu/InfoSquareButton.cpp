/*
 * Takes the player one step back when pressed. Press asks in turn whether the button is usable,
 * whether a mini-game is running and whether the history can switch, and it handles an open
 * settings tab before it leaves a screen. It locks itself before going back, and being enabled
 * again frees it.
 */
#include "game/menu/InfoSquareButton.h"

#include "engine/text/Log.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/MiniGamesData.h"
#include "game/menu/MainMenuManager.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/MenuHistory.h"

void InfoSquareButton::Fields(FieldList& f) {
    f("isInteractable", isInteractable);
    f.Action("Press", &InfoSquareButton::Press);
}

void InfoSquareButton::Created() {
    // A button made after the first screen has come missed its event, so it asks the history.
    isCross = MenuHistory::CurrentWindow() != WindowType::None;
    ScreenSwitcherMainMenu::OnScreenSwitched.Add(this, &InfoSquareButton::TakeScreen);
}

void InfoSquareButton::Press() {
    if (!isInteractable) return;
    Log::Info("Press info square button 0");
    MiniGamesData& games = Services::Get<IDataService>()->MiniGames();
    if (games.MiniGameInProgress()) {
        const auto leave = [this, &games] {
            // Stopped first, so that the second Press goes on instead of asking again.
            games.StopMiniGamesProgress();
            Press();
        };
        DialogManager::Instance->ShowLeaveFromMiniGamesDialog(games.MiniGameInProgressType, {this, leave},
                                                              {});
        return;
    }
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    if (!isCross || history.CanNotSwitchWindow()) return;
    if (history.CurrentSettingsTab()) {
        history.SettingsTabPress(SettingsTabType::Options);
        history.NullCurrentTab();
        return;
    }
    Disable();
    history.Back();
}
