/*
 * Runs the button of one provider. Enabling decides whether it is seen; a press starts the
 * wrapper's sign-in or, for Facebook on top of a finished sign-in, links the two. The button rests
 * and wakes by the static events of SocialWrapperBase, so a sign-in begun elsewhere makes it rest
 * too. The methods use the field wrapper directly only after Wrapper() has filled it.
 */
#include "game/social/signin/UISocialAuth.h"

#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/data/Situation.h"
#include "game/data/player/AuthData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/social/signin/FacebookWrapper.h"
#include "game/social/signin/SocialManager.h"
#include "game/ui/DialogManager.h"

namespace {

// The number of networkType is the index, so a new or moved LoginType needs the same change here,
// or a button would sign in with another provider.
constexpr std::string_view networkIds[] = {"guest", "fb", "gp", "gc", "apple", ""}; // by LoginType

}

void UISocialAuth::Fields(FieldList& f) {
    f("networkType", networkType);
    f("loginButton", loginButton);
    f.Action("Press", &UISocialAuth::Press);
}

Ref<SocialWrapperBase> UISocialAuth::Wrapper() {
    // Only a wrapper that was found is kept. After a miss the next call looks again, so a button
    // may ask before the manager is there.
    if (!wrapper && SocialManager::instance)
        wrapper = SocialManager::instance->GetWrapper(networkIds[static_cast<std::size_t>(networkType)]);
    return wrapper;
}

bool UISocialAuth::ShouldBeDisplayed() {
    if (!Wrapper()) return false;
    // An active Facebook sign-in hides the buttons of all providers; any other active provider
    // hides just its own.
    wrapper->ShowToUser = !SocialManager::instance->IsFacebookWrapperActive();
    return wrapper->ShowToUser && wrapper->IsAvailable() && !wrapper->IsActive();
}

void UISocialAuth::Enabled() {
    // The button may still rest from a sign-in that was under way when it was last seen.
    WakeUp();
    if (!ShouldBeDisplayed()) {
        loginButton->Object().SetActive(false);
        return;
    }
    SocialWrapperBase::OnBeforeAuth.AddForNow(this, &UISocialAuth::Rest);
    SocialWrapperBase::OnAuth.AddForNow(this, &UISocialAuth::OnAuth);
    SocialWrapperBase::OnFailedAuth.AddForNow(this, &UISocialAuth::WakeUp);
    if (const Ref<NetworkService> network = Services::Get<NetworkService>())
        network->OnSocketError.AddForNow(this, &UISocialAuth::WakeUp);
}

void UISocialAuth::Rest() {
    loginButton->isInteractable = false;
}

void UISocialAuth::WakeUp() {
    loginButton->isInteractable = true;
}

void UISocialAuth::OnAuth(bool success) {
    WakeUp();
    if (!success && DialogManager::Instance) DialogManager::Instance->HideLoading();
}

void UISocialAuth::Press() {
    Log::Info("Press {}", Object().name);
    const AuthData& chosen = AuthData::I;
    if (!chosen.IsGuestDefaultUsername())
        AnalyticsManager::SendChangedName(std::string(AuthData::GuestDefaultUsername), chosen.userName, true);
    if (!Wrapper()) {
        Log::Info("NO SOCIAL WRAPPER FOR THIS BUTTON");
        return;
    }
    const bool isRegistering = MenuHistory::CurrentWindow() == WindowType::LoginScreen;
    // On the login screen this check is left out, and the press goes on to the wrapper.
    if (!isRegistering && Situation::LostConnectionMain())
        return DialogManager::Instance->ShowNoInternetDialog();
    // Linking keeps the account that is signed in, so it goes past Auth and its callback.
    if (networkType == LoginType::Facebook && Services::Get<NetworkService>()->IsSignInComplete()) {
        Start(LinkWithFacebook());
        return;
    }
    // Rest comes before Auth: if Auth calls back at once, WakeUp still has the last word.
    Rest();
    wrapper->Auth({this, &UISocialAuth::WakeUp});
}

// The player has an account already, and gets another way to come back to it.
Routine UISocialAuth::LinkWithFacebook() {
    // The cast to a reference throws for any other wrapper. Press comes here only for
    // LoginType::Facebook.
    const bool isLinked = co_await dynamic_cast<FacebookWrapper&>(*wrapper).Link();
    if (isLinked && MainMenuManager::I) MainMenuManager::I->menuHistory->GoToMainMenu(false);
}
