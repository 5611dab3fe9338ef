/*
 * Signs in through the engine's service in up to two tries: the first asks for no details, the
 * second, made if no account came of it, for name and e-mail. The service is kept only if it
 * offers this provider, which is what IsAvailable reports.
 */
#include "game/social/signin/AppleAuthService.h"

#include "game/services/Services.h"

namespace {

constexpr const char* apple = "apple";

}

void AppleAuthService::Created() {
    const Ref<ISignIn> signIn = Services::Get<ISignIn>();
    if (signIn && signIn->IsAvailable(apple)) appleAuthManager = signIn;
}

void AppleAuthService::Login(const Callback<const ISignIn::Account&>& callbackSuccess,
                             const Callback<const std::string&>& callbackError) {
    if (appleAuthManager) Start(LogIn(callbackSuccess, callbackError));
}

Routine AppleAuthService::LogIn(Callback<const ISignIn::Account&> callbackSuccess,
                                Callback<const std::string&> callbackError) {
    ISignIn::Answer answer = co_await appleAuthManager->SignIn(apple, {});
    // Dispose may have dropped the service during the first wait, so it is looked at again.
    if (!answer.account && appleAuthManager)
        answer = co_await appleAuthManager->SignIn(apple, {"full_name", "email"});
    answer.account ? callbackSuccess(*answer.account) : callbackError(answer.error);
}
