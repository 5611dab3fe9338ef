/*
 * Signs a guest in along one of two paths. With a stored token, SignInAgain joins the main server
 * and waits until a profile comes, the guest is refused or ten seconds are over, after which he
 * plays offline. Without one, the server is asked for a new account and Register handles the
 * reply. Both paths take a profile through TakeGuest, which stores token and name for the next
 * time.
 */
#include "game/social/GuestWrapper.h"

#include "engine/App.h"
#include "engine/services/IPhone.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/core/ILoadingCoverService.h"
#include "game/core/IVersionService.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/UserData.h"
#include "game/net/NetworkService.h"
#include "game/social/AuthData.h"

namespace {

constexpr std::string_view nameKey = "Guest_name";
constexpr std::string_view userKey = "Guest_user";

constexpr float longestWaitForServer = 10;

}

std::string GuestWrapper::StoredUser() {
    return Secrets::Text(userKey);
}

std::string GuestWrapper::GetStoredUserName() {
    return Preferences::Text(nameKey);
}

// The token, which signs the guest in again, goes into Secrets, and the name into Preferences.
// ClearStoredUser has to remove both.
void GuestWrapper::StoreUser(std::string_view user, std::string_view name) {
    Secrets::SetText(userKey, user);
    Preferences::SetText(nameKey, name);
}

void GuestWrapper::ClearStoredUser() {
    Secrets::Remove(userKey);
    Preferences::Remove(nameKey);
}

bool GuestWrapper::IsPresentUser() {
    const std::string token = GetToken();
    // Without the first test, a player with no token on a phone with no stored guest would count
    // as one, as two empty texts are equal.
    return !token.empty() && token == StoredUser();
}

void GuestWrapper::SaveName() {
    // The name is stored only while a guest plays, so that the name of another account does not
    // take its place.
    if (networkService->IsGuestLoginNow || IsPresentUser())
        Preferences::SetText(nameKey, dataService->Player().firstName);
}

void GuestWrapper::Auth(const Callback<>& after) {
    loadingCoverService->Show(true);
    if (const std::string token = StoredUser(); !token.empty()) {
        SignInAgain(token);
    } else {
        networkService->Auth(NetworkId(), {},
                             {this, [=, this](const WebResponse& reply) { Register(reply, after); }});
    }
    OfferReminders();
}

// --- A guest whom the server knows

void GuestWrapper::SignInAgain(const std::string& token) {
    networkService->IsGuestLoginNow = true;
    SocialWrapperBase::SaveInternal(GetUserKey(), GetUserId(), token);
    // Without a network there is nothing to wait for, so he plays offline at once.
    if (!Services::Get<IPhone>()->IsNetworkReachable()) return PlayOffline();
    // Both listeners are in place before the server is joined, so that even a quick answer finds
    // them.
    networkService->OnSignInComplete.AddForNow(this, &GuestWrapper::AskForProfile);
    networkService->OnGuestLost.AddForNow(this, &GuestWrapper::BeRefused);
    networkService->AppendMainServer(token);
    waiting = CallLater(longestWaitForServer, &GuestWrapper::PlayOffline);
}

void GuestWrapper::AskForProfile() {
    // The timer is left running, because the profile too has to arrive within the ten seconds.
    StopListening();
    networkService->RequestProfileInfo("", {this, &GuestWrapper::TakeStoredGuest});
}

void GuestWrapper::TakeStoredGuest(const WebResponse& reply) {
    if (!waiting) return; // he plays without the server by now
    // Stopped before the result goes out, or PlayOffline could still run after a sign-in that has
    // worked.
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

// Reached at once without a network, or when the ten seconds are over.
void GuestWrapper::PlayOffline() {
    StopListening();
    // An empty handle is how TakeStoredGuest knows that a profile has come too late and has to be
    // dropped.
    waiting = {};
    dataService->User().SetServerTokenForOffline(StoredUser());
    MainManager::I->LoadProfileOffline();
    MainManager::I->LoadMainMenu(WindowType::MainMenuScroll);
    loadingCoverService->Hide(1);
}

// --- A new one

void GuestWrapper::Register(const WebResponse& reply, const Callback<>& after) {
    registrationVersionService->SetVersion(App::Version());
    networkService->IsGuestLoginNow = true;
    const bool isRegistered = TakeGuest(reply);
    after();
    sendOnAuth(isRegistered, *networkService);
    // Has to follow TakeGuest, since the token of a new guest comes with the reply.
    networkService->AppendMainServer(dataService->User().ServerToken());
    AnalyticsManager::SetRegistrationAvatarId(AuthData::I.avatarId);
    LeaveRegistration(isRegistered);
}

bool GuestWrapper::TakeGuest(const WebResponse& reply) {
    // A reply without a usable profile stores nothing, so what the phone kept before stays as it
    // was.
    if (!TakeProfile(reply)) return false;
    StoreUser(dataService->User().ServerToken(), dataService->Player().firstName);
    return true;
}
