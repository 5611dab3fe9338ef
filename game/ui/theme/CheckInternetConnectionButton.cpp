#include "game/ui/theme/CheckInternetConnectionButton.h"

#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

void CheckInternetConnectionButton::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    Init();
    UpdateState();
    Subscribe();
}

void CheckInternetConnectionButton::Init() {
    button = Object().Get<Button>();
}

// A view that is looked at alone has no line to a server.
bool CheckInternetConnectionButton::ShouldBeDisplayed() const {
    return MainManager::I && !MainManager::LostConnectionMain();
}

void CheckInternetConnectionButton::Subscribe() {
    if (!MainManager::I) return;
    MainManager::I->OnLostConnectionMain.Add(this, &CheckInternetConnectionButton::LostConnectionMainHandler);
    MainManager::I->OnRecoverConnection.Add(this, &CheckInternetConnectionButton::UpdateState);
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
