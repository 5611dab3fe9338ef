#pragma once
#include "engine/scene/Component.h"
#include "game/data/WindowType.h"

// Lets the phone's screen go dark only in the menu itself, and not while a dialog is open there: in a match
// players think long before they touch it.
class ScreenSleepTimeoutController : public Component {
protected:
    void Enabled() override;

private:
    void OnScreenSwitched(WindowType type);
    void OnDialogShown();
    void OnDialogHidden();
    static void SetSleepEnabled(bool enabled);

    int shownDialogsCount = 0;
    bool isSleepEnabledByCurrentScreen = false;
};
