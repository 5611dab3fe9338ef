/*
 * Gives fullscreen windows their services, their scene fields and a shown flag with events.
 */
#include "game/ui/windows/FullscreenWindowBehavior.h"

#include "engine/ui/Button.h"
#include "game/data/IDataService.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

void FullscreenWindowBehavior::Fields(FieldList& f) {
    f("titleBlock", titleBlock);
    f("additionalButtons", additionalButtons);
    f("mainPage", mainPage);
    f("crossButton", crossButton);
}

void FullscreenWindowBehavior::Construct() {
    // Created calls this; a derived class that overrides Created has to call it too, or these four
    // stay unset.
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    windowService = Services::Get<WindowService>();
    loadingCoverService = Services::Get<ILoadingCoverService>();
}

void FullscreenWindowBehavior::ShowWindow() {
    // Set before the event, so that listeners already read the new state.
    IsShown = true;
    OnShowWindow.Raise();
}

void FullscreenWindowBehavior::HideWindow() {
    IsShown = false;
    OnHideWindow.Raise();
}
