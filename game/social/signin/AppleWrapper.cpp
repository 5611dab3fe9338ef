/*
 * Leads a sign-in from the account on the phone to the game's server. Auth shows the loading
 * dialog and asks IAppleAuthService, which answers through SignIn or LoginErrorHandler; both take
 * the dialog away first. SignIn then sends the token on, and the server's reply goes to
 * CompleteAuth with the callback kept in postAction.
 */
#include "game/social/signin/AppleWrapper.h"

#include "engine/net/Url.h"
#include "engine/text/Log.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

namespace {

std::string FullName(const ISignIn::Account& account) {
    // The space comes only between two names: "Ana" alone stays "Ana", without a blank at its end.
    const bool isLong = !account.name.empty() && !account.familyName.empty();
    return account.name + (isLong ? " " : "") + account.familyName;
}

}

bool AppleWrapper::IsAvailable() const {
    const Ref<IAppleAuthService> service = Services::Get<IAppleAuthService>();
    return service && service->IsAvailable();
}

void AppleWrapper::Auth(const Callback<>& after) {
    DialogManager::Instance->ShowLoading({.fullBlackCover = true, .showText = true});
    sendOnBeforeAuth();
    if (after) postAction = after;
    Log::Info("Apple sign in Authenticate");
    Services::Get<IAppleAuthService>()->Login({this, &AppleWrapper::SignIn},
                                              {this, &AppleWrapper::LoginErrorHandler});
}

void AppleWrapper::SignIn(const ISignIn::Account& account) {
    DialogManager::Instance->HideLoading();
    // Without a token there is nothing to send to the server, so the sign-in ends as failed.
    if (account.token.empty()) return sendOnAuth(false, *networkService);
    loadingCoverService->Show(true);
    // The id is copied into the callback, as the account is only a reference and may be gone when
    // the reply comes.
    networkService->Auth(
        NetworkId(), account.token,
        {this, [this, id = account.id](const WebResponse& reply) { CompleteAuth(reply, id, postAction); }},
        GetToken(), "name=" + Url::Encode(FullName(account)));
}

void AppleWrapper::LoginErrorHandler(const std::string& error) {
    DialogManager::Instance->HideLoading();
    // The code is looked for anywhere in the message. Who backs out himself sees no error dialog,
    // but the sign-in still counts as failed.
    if (error.find(ErrorResponse::userCancelledAuthorize) == error.npos)
        DialogManager::Instance->ShowAppleSigninErrorDialog();
    sendOnAuth(false, *networkService);
    Log::Info("LoginErrorHandler\n{}", error);
}
