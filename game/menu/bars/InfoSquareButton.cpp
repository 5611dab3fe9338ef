/*
 * Handles a press on the cross, which takes one step back at most once until the button is enabled
 * again.
 */
#include "game/menu/bars/InfoSquareButton.h"

#include "engine/text/Log.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"

void InfoSquareButton::Fields(FieldList& f) {
    f("isInteractable", isInteractable);
    f.Action("Press", &InfoSquareButton::Press);
}

void InfoSquareButton::Press() {
    if (!isInteractable) return;
    Log::Info("Press info square button 0");
    if (MainMenuManager::I->AskToLeaveMiniGame({this, &InfoSquareButton::Press})) return;
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    // Checked before isInteractable is cleared, so a press refused during a change does not use up
    // the button.
    if (history.CanNotSwitchWindow()) return;
    if (history.CurrentSettingsTab()) {
        // This way out leaves isInteractable true, because the cross is still needed to leave the
        // settings.
        history.SettingsTabPress(SettingsTabType::Options);
        history.NullCurrentTab();
        return;
    }
    isInteractable = false;
    history.Back();
}
