/*
 * Runs sign-ins, visits, shares and friend lists through InitAndDo, which starts Facebook once and
 * lets each action wait for that start. A sign-in goes from Auth to SignIn and on to the game's
 * server, or to AskForEmail if the e-mail was held back, and from there perhaps round again
 * through ReAuth. Linking an account is left to NetworkService.
 */
#include "game/social/signin/FacebookWrapper.h"

#include "engine/services/ISharing.h"
#include "engine/text/Log.h"
#include "game/ads/IOSAuthorizationTrackingInitializer.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <utility>

namespace {

constexpr const char* facebook = "fb";
constexpr const char* emailPermission = "email";
constexpr std::string_view cancelled = "cancelled"; // by the player himself

AsyncResult<ISignIn::Answer> LogIn() {
    if (const Ref<ISignIn> signIn = Services::Get<ISignIn>())
        return signIn->SignIn(facebook, {"public_profile", emailPermission, "user_friends"});
    // Without a sign-in service there is no answer to wait for, so the result is handed back
    // already cancelled.
    const AsyncResult<ISignIn::Answer> nobody;
    nobody.Cancel();
    return nobody;
}

bool IsEmailAsked() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    return dialogs && dialogs->DialogOfTypeExist(UniversalDialogType::FacebookEmailPermission);
}

}

std::string FacebookWrapper::AppId() const {
    return Services::Get<ISignIn>()->GameId(facebook);
}

// --- Its start

void FacebookWrapper::Created() {
    SocialWrapperBase::Created();
    ActivateApp();
}

void FacebookWrapper::Enabled() {
    IOSAuthorizationTrackingInitializer::OnAuthorizationTrackingUpdated.AddForNow(
        this, &FacebookWrapper::SetAuthorizationTracking);
}

void FacebookWrapper::Paused(bool isPaused) {
    if (!isPaused) ActivateApp();
}

void FacebookWrapper::InitAndDo(const Callback<>& action) {
    const Ref<ISignIn> signIn = Services::Get<ISignIn>();
    // The first call begins the start, and later ones wait on the same result. It is an optional
    // so that "not begun" can be told from "begun, but not finished". Without a service nobody
    // would ever complete it, so it is cancelled.
    if (!start) start = signIn ? signIn->Prepare(facebook) : AsyncResult<>();
    if (!signIn) start->Cancel();
    Start(WaitAndDo(action));
}

Routine FacebookWrapper::WaitAndDo(Callback<> action) {
    co_await *start;
    action();
}

void FacebookWrapper::ActivateApp() {
    // The service is fetched again inside, because this runs only after the start.
    InitAndDo({this, [] {
                   if (const Ref<ISignIn> signIn = Services::Get<ISignIn>()) signIn->ReportVisit(facebook);
               }});
}

void FacebookWrapper::SetAuthorizationTracking(bool enabled) {
    Log::Info("Facebook: SetAuthorizationTracking {}", enabled ? "True" : "False");
    Services::Get<ISignIn>()->AllowTracking(facebook, enabled);
}

// --- Sign-in

void FacebookWrapper::Auth(const Callback<>& after) {
    sendOnBeforeAuth();
    // The flag covers just the wait for Facebook's start and falls before SignIn runs. A call in
    // between leaves afterAction as the first one set it.
    if (std::exchange(isSignInWaiting, true)) return; // all hear of the first one's end
    afterAction = after;
    InitAndDo({this, [this] {
                   isSignInWaiting = false;
                   Start(SignIn());
               }});
}

Routine FacebookWrapper::SignIn() {
    const ISignIn::Answer answer = co_await LogIn();
    if (!answer.account) {
        afterAction();
        sendOnAuth(false, *networkService);
        // Backing out is the player's own choice, so only other errors bring a dialog.
        if (answer.error != cancelled) DialogManager::Instance->ShowOfflineSignInDialog({});
        co_return;
    }
    const std::vector<std::string>& permissions = answer.account->permissions;
    // What was granted decides, not what was asked for: with "public_profile" alone the question
    // for the e-mail follows, and the server hears nothing yet.
    if (std::ranges::find(permissions, emailPermission) == permissions.end()) {
        Start(AskForEmail());
        co_return;
    }
    loadingCoverService->Show(true);
    networkService->Auth("facebook", answer.account->token,
                         {this, [this](const WebResponse& reply) { CompleteAuth(reply, "ok", afterAction); }},
                         GetToken(), "appId=" + AppId());
}

// He may also close the question, or it may make way for a more important dialog.
Routine FacebookWrapper::AskForEmail() {
    isEmailAsked = true;
    DialogManager::Instance->ShowFacebookEmailPermissionDialog({this, &FacebookWrapper::ReAuth});
    co_await While(&IsEmailAsked);
    // ReAuth clears the flag, so if it is still set once the dialog is gone, the player did not
    // want another try and the sign-in ends as failed.
    if (std::exchange(isEmailAsked, false)) SendOnFailedAuth();
}

void FacebookWrapper::ReAuth() {
    // Cleared before the new sign-in, or AskForEmail would report a failure while that one is
    // under way.
    isEmailAsked = false;
    Auth(afterAction);
}

// Where somebody was signed in, the game starts anew, and connects again then.
void FacebookWrapper::Connect() {
    if (!networkService->IsSignInComplete()) return SocialWrapperBase::Connect();
    networkService->DisposeMainSocket();
    networkService->DisposeGameSocket();
}

void FacebookWrapper::DeleteData() {
    SocialWrapperBase::DeleteData();
    if (const Ref<ISignIn> signIn = Services::Get<ISignIn>()) signIn->SignOut(facebook);
}

AsyncResult<bool> FacebookWrapper::Link() {
    // LinkAccount gets a copy that stands for the same result, so completing it there answers
    // whoever holds the one returned here.
    const AsyncResult<bool> isLinked;
    Start(LinkAccount(isLinked));
    return isLinked;
}

Routine FacebookWrapper::LinkAccount(AsyncResult<bool> isLinked) {
    loadingCoverService->Show(true);
    const AsyncResult<bool> result;
    networkService->LinkAccountWithFacebook(result);
    co_await result;
    // The cover goes for true and false alike, before the caller hears which it is.
    loadingCoverService->Hide(0);
    isLinked.Complete(result.Value());
}

// --- Friends

void FacebookWrapper::Share(const std::string& text, const std::string& url) {
    // Text and link are copied, since the action may run after the caller's strings are gone. The
    // text is only for the analytics; the share itself gets the link alone.
    InitAndDo({this, [=] {
                   AnalyticsManager::FacebookContentShareEvent(text, url);
                   Services::Get<ISharing>()->ShareLink(facebook, url);
               }});
}

void FacebookWrapper::GetFriends(const Friends& after) {
    InitAndDo({this, [=, this] { Start(getFriendsInternal(after)); }});
}

Routine FacebookWrapper::getFriendsInternal(Friends after) {
    const Ref<ISignIn> signIn = Services::Get<ISignIn>();
    bool isSignedIn = signIn && signIn->Present(facebook);
    // A player already signed in at Facebook is not asked again. Otherwise the login opens, and
    // its account is used only to see whether it worked.
    if (!isSignedIn) isSignedIn = (co_await LogIn()).account.has_value();
    isSignedIn ? networkService->GetFriends(after) : after({});
}
