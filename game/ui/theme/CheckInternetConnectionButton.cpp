/*
 * Sets whether a button can be pressed by whether the connection is there. After creation both the
 * loss and the return of the connection lead to UpdateState, which asks ShouldBeDisplayed afresh.
 */
#include "game/ui/theme/CheckInternetConnectionButton.h"

#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

void CheckInternetConnectionButton::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    // Has to come before UpdateState, which changes nothing while there is no button.
    Init();
    UpdateState();
    Subscribe();
}

void CheckInternetConnectionButton::Init() {
    button = Object().Get<Button>();
}

// Despite the name, the answer decides whether the button can be pressed, not whether it is seen.
bool CheckInternetConnectionButton::ShouldBeDisplayed() const {
    return !Situation::LostConnectionMain();
}

void CheckInternetConnectionButton::Subscribe() {
    Situation::OnLostConnectionMain.Add(this, &CheckInternetConnectionButton::LostConnectionMainHandler);
    Situation::OnRecoverConnection.Add(this, &CheckInternetConnectionButton::UpdateState);
}

void CheckInternetConnectionButton::LostConnectionMainHandler() {
    Log::Info("LostConnectionMainHandler");
    UpdateState();
}

void CheckInternetConnectionButton::SetButtonOff() {
    if (button) button->isInteractable = false;
}

void CheckInternetConnectionButton::SetButtonOn() {
    if (button) button->isInteractable = true;
}
