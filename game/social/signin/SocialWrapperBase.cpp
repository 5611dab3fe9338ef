/*
 * Carries a sign-in from the server's answer to its end. CompleteAuth reads the profile, stores
 * its keys and the provider's mark, connects to the main server, and then tells the listeners
 * through static events that all wrappers share. Construct must have fetched the services before,
 * since these steps rely on them. Whether a wrapper is active is read from the stored mark of its
 * network id and not kept in the object.
 */
#include "game/social/signin/SocialWrapperBase.h"

#include "engine/App.h"
#include "engine/scene/Errors.h"
#include "engine/text/Json.h"
#include "engine/text/Log.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/AuthData.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/ProfileInfoStringParser.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/IVersionService.h"
#include "game/services/Services.h"
#include "game/social/online/CloudTokenHelper.h"
#include "game/social/reminders/NotificationService.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

void HideCover() {
    if (const Ref<ILoadingCoverService> cover = Services::Get<ILoadingCoverService>()) cover->Hide(0);
}

}

// --- What all hear

void SocialWrapperBase::sendOnAuth(bool success, NetworkService& networkService) {
    Log::Info("sendOnAuth() {}", success ? "True" : "False");
    // The cover goes before the listeners run, so nothing they open on a failure lies beneath it.
    // After a success it is left alone here.
    if (!success) HideCover();
    OnAuth.Raise(success);
    CloudTokenHelper::SendCloudToken(networkService);
}

void SocialWrapperBase::SendOnFailedAuth() {
    HideCover();
    OnFailedAuth.Raise();
}

// --- A provider

void SocialWrapperBase::Construct() {
    registrationVersionService = Services::Get<IVersionService>();
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    loadingCoverService = Services::Get<ILoadingCoverService>();
}

bool SocialWrapperBase::IsActive() const {
    return HasSignedInWith(NetworkId());
}

void SocialWrapperBase::DeleteData() {
    Log::Info("Deleting data of {}", Errors::TypeName(typeid(*this)));
    ForgetSignedInWith(NetworkId());
}

void SocialWrapperBase::SetUserIdKey(std::string_view mark) {
    SetSignedInWith(NetworkId(), mark);
}

// --- The end of a sign-in

bool SocialWrapperBase::TakeProfile(const WebResponse& reply) {
    // The text is parsed only if the request went well. If either fails, nothing is saved and the
    // missions stay.
    if (!reply.IsOk() || !ProfileInfoStringParser(*dataService).TryParse(reply.text)) return false;
    // User() has the id from the reply by now, while GetUserId() still gives the stored one.
    // SaveInternal must therefore come after this, or the two would be equal and the former
    // player's missions would stay.
    if (dataService->User().userId != GetUserId()) dataService->Missions().Reset(); // another player's
    SaveInternal();
    return true;
}

void SocialWrapperBase::SaveInternal() {
    UserData& user = dataService->User();
    SaveInternal(user.userKey, user.userId, user.ServerToken());
    user.SetAlreadyRegistered(true);
    // Set at level 1 or below; from level 2 on the flag keeps its value.
    if (dataService->Player().Level() <= 1) user.SetSignUpAfterABTestOnStoreFlow(true);
    AnalyticsManager::LogInEvent();
}

void SocialWrapperBase::TryToIndicateNewUser(const WebResponse& reply) {
    const bool isNew = Json::Parse(reply.text)["newUser"].Truth(false);
    // Written at each sign-in that was read, so a returning player clears what a new one has left.
    dataService->User().isNewUser = isNew;
    if (isNew) registrationVersionService->SetVersion(App::Version());
}

// Who signs in out of the menu sees the game start anew, and no match comes in between.
void SocialWrapperBase::CompleteAuth(const WebResponse& reply, std::string_view mark,
                                     const Callback<>& after) {
    // Taken at the start, because the callback and the listeners of OnAuth run before it is used
    // and may change the window.
    const bool isRegistering = Situation::CurrentWindow() == WindowType::LoginScreen;
    const bool isRead = TakeProfile(reply);
    if (isRead) {
        // Must come before OfferReminders, which reads isNewUser. On a failure this whole block is
        // skipped, so the stored mark and the connection stay as they were.
        TryToIndicateNewUser(reply);
        SetUserIdKey(mark);
        networkService->IsGuestLoginNow = false;
        Connect();
    }
    // Runs on success and on failure alike, and before OnAuth tells the others.
    after();
    sendOnAuth(isRead, *networkService);
    if (isRegistering) LeaveRegistration(isRead);
    if (isRead) OfferReminders();
}

void SocialWrapperBase::Connect() {
    networkService->AppendMainServer(dataService->User().ServerToken());
}

void SocialWrapperBase::LeaveRegistration(bool hasAccount) {
    if (!hasAccount) PlayWithoutAccount();
    networkService->OnRegistrationLeft.Raise(hasAccount);
}

// At the table he is who he has chosen to be, until he has an account.
void SocialWrapperBase::PlayWithoutAccount() {
    const AuthData& chosen = AuthData::I;
    PlayerData& player = dataService->Player();
    player.firstName = chosen.userName.empty() ? AuthData::GuestDefaultUsername : chosen.userName;
    // Replaces the whole list, so the chosen avatar is the only one and the active one.
    player.avatars = {{._id = chosen.avatarId, .isActive = true}};
    player.SaveOffline();
    player.OnUpdated.Raise(player);
}

void SocialWrapperBase::OfferReminders() {
    const Ref<NotificationService> notifications = Services::Get<NotificationService>();
    // Returning players are not asked, and without a notification service there is nobody to ask.
    if (!dataService->User().isNewUser || !notifications) return;
    notifications->RequestNotificationPermissions();
    notifications->ScheduleReminders(*LocalizationService::I);
    notifications->SendPushPermissionStatusToAnalytics();
    notifications->CheckNotifications();
}
