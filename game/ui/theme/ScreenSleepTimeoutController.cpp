/*
 * Tells the phone to stay awake or not, as screens switch and dialogs open and close. The last
 * screen's choice is stored, so that it can come back after the dialogs.
 */
#include "game/ui/theme/ScreenSleepTimeoutController.h"

#include "engine/services/IPhone.h"
#include "game/data/Situation.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

void ScreenSleepTimeoutController::Enabled() {
    Situation::OnScreenSwitched.AddForNow(this, &ScreenSleepTimeoutController::OnScreenSwitched);
    DialogManager::OnShown.AddForNow(this, &ScreenSleepTimeoutController::OnDialogShown);
    DialogManager::OnHidden.AddForNow(this, &ScreenSleepTimeoutController::OnDialogHidden);
    shownDialogsCount = 0;
}

void ScreenSleepTimeoutController::OnScreenSwitched(WindowType type) {
    isSleepEnabledByCurrentScreen = type == WindowType::MainMenuScroll;
    SetSleepEnabled(isSleepEnabledByCurrentScreen);
}

void ScreenSleepTimeoutController::OnDialogShown() {
    SetSleepEnabled(false);
    ++shownDialogsCount;
}

void ScreenSleepTimeoutController::OnDialogHidden() {
    // Compares the count before it is lowered: with two dialogs open, hiding one finds 2 and
    // changes nothing, and hiding the other finds 1 and restores the screen's choice.
    if (shownDialogsCount-- == 1) SetSleepEnabled(isSleepEnabledByCurrentScreen);
}

void ScreenSleepTimeoutController::SetSleepEnabled(bool enabled) {
    Services::Get<IPhone>()->KeepAwake(!enabled);
    Log::Info("Screen.sleepTimeout = {}", enabled ? "SystemSetting" : "NeverSleep");
}
