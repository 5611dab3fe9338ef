/*
 * Lets a guest in by one of two ways, which Auth picks by the stored token. With one, SignInAgain
 * sets the server's answer against a timer and ends in TakeStoredGuest, BeRefused or PlayOffline.
 * Without one, the server is asked for a new account, which Register takes and stores. The handle
 * in waiting tells whether the server is still awaited.
 */
#include "game/social/signin/GuestWrapper.h"

#include "engine/App.h"
#include "engine/services/IPhone.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/AuthData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/IVersionService.h"
#include "game/services/Services.h"

namespace {

constexpr float longestWaitForServer = 10;

}

void GuestWrapper::SaveName() {
    if (networkService->IsGuestLoginNow || IsPresentUser())
        SetStoredUserName(dataService->Player().firstName);
}

void GuestWrapper::Auth(const Callback<>& after) {
    loadingCoverService->Show(true);
    if (const Guest guest = Stored(); !guest.token.empty()) {
        SignInAgain(guest);
    } else {
        networkService->Auth(NetworkId(), {},
                             {this, [=, this](const WebResponse& reply) { Register(reply, after); }});
    }
    OfferReminders();
}

// --- A guest whom the server knows

void GuestWrapper::SignInAgain(const Guest& guest) {
    networkService->IsGuestLoginNow = true;
    dataService->User().isNewUser = false; // another sign-in may have failed before
    SocialWrapperBase::SaveInternal(guest.userKey, guest.userId, guest.token);
    // Without a network the ten seconds would be waited for nothing, so he plays at once.
    if (!Services::Get<IPhone>()->IsNetworkReachable()) return PlayOffline();
    // Both listeners are in place before the server is connected, so that no answer can come too
    // early for them.
    networkService->OnSignInComplete.AddForNow(this, &GuestWrapper::AskForProfile);
    networkService->OnGuestLost.AddForNow(this, &GuestWrapper::BeRefused);
    networkService->AppendMainServer(guest.token);
    // Whichever comes first wins: a profile or a refusal stops this timer, and the timer stops the
    // listening.
    waiting = CallLater(longestWaitForServer, &GuestWrapper::PlayOffline);
}

void GuestWrapper::AskForProfile() {
    networkService->RequestProfileInfo("", {this, &GuestWrapper::TakeStoredGuest});
}

// A profile that is lost with its line is asked for again with the next one.
void GuestWrapper::TakeStoredGuest(const WebResponse& reply) {
    // After PlayOffline the handle is empty, so a profile that comes in the eleventh second is
    // dropped here. An unanswered request leaves timer and listeners as they are, and the next
    // OnSignInComplete asks again.
    if (!waiting || reply.IsUnanswered()) return; // he plays without the server, now or soon
    StopListening();
    Stop(waiting);
    sendOnAuth(TakeGuest(reply), *networkService);
}

// The server has forgotten him, and he is asked whether to begin anew.
void GuestWrapper::BeRefused() {
    StopListening();
    Stop(waiting);
    DeleteInternal();
    sendOnAuth(false, *networkService);
}

void GuestWrapper::PlayOffline() {
    StopListening();
    // Emptied so that TakeStoredGuest ignores a profile still on its way.
    waiting = {};
    dataService->User().SetServerTokenForOffline(StoredUser());
    MainManager::I->LoadProfileOffline();
    MainManager::I->LoadMainMenu(WindowType::MainMenuScroll);
    loadingCoverService->Hide(1);
}

// Whoever is signed out is not awaited any more.
void GuestWrapper::DeleteData() {
    SocialWrapperBase::DeleteData();
    StopListening();
    Stop(waiting);
}

// --- A new one

void GuestWrapper::Register(const WebResponse& reply, const Callback<>& after) {
    registrationVersionService->SetVersion(App::Version());
    networkService->IsGuestLoginNow = true;
    // Taken before the others are told and before the server is connected, as the token used below
    // is read from the user's data.
    const bool isRegistered = TakeGuest(reply);
    after();
    sendOnAuth(isRegistered, *networkService);
    networkService->AppendMainServer(dataService->User().ServerToken());
    AnalyticsManager::SetRegistrationAvatarId(AuthData::I.avatarId);
    LeaveRegistration(isRegistered);
}

bool GuestWrapper::TakeGuest(const WebResponse& reply) {
    // Nothing is stored unless the profile could be taken. The record is then put together from
    // the player's and user's data, not from the reply itself.
    if (!TakeProfile(reply)) return false;
    const UserData& user = dataService->User();
    Store({user.ServerToken(), dataService->Player().firstName, user.userId, user.userKey});
    return true;
}
