/*
 * Signs in with a Play Games account and passes it to the game's server. Auth looks for the app on
 * the phone and either starts SignIn or ends as failed, with a dialog that can lead to the app.
 * SignIn waits for the account under a cover of its own, then leaves the rest to the server's
 * reply and CompleteAuth.
 */
#include "game/social/signin/GPGWrapper.h"

#include "engine/net/Url.h"
#include "engine/services/IPhone.h"
#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/LoadingCover.h"

#include <optional>

namespace {

constexpr const char* playGamesApp = "com.google.android.play.games";

void GetPlayGames() {
    Services::Get<IPhone>()->OpenLink(Services::Get<IDataService>()->Settings().Urls.PlayGamesLink);
}

}

void GPGWrapper::Auth(const Callback<>& after) {
    if (Services::Get<IPhone>()->HasApp(playGamesApp)) {
        Start(SignIn(after));
        return;
    }
    sendOnAuth(false, *networkService);
    DialogManager::Instance->ShowNoGPGFoundDialog(&GetPlayGames, {});
}

Routine GPGWrapper::SignIn(Callback<> after) {
    // An optional, so that the cover can be lifted before the routine ends: it has to be gone
    // before the error dialog or the other loading cover comes up.
    std::optional<LoadingCover> cover(LoadingLook{.fullBlackCover = true, .showText = true});
    sendOnBeforeAuth();
    const ISignIn::Answer answer = co_await Services::Get<ISignIn>()->SignIn(std::string(NetworkId()), {});
    cover.reset();
    if (!answer.account) {
        Log::Error("Authenticate Error: {}", answer.error);
        DialogManager::Instance->ShowGPGErrorDialog({});
        sendOnAuth(false, *networkService);
        co_return;
    }
    const ISignIn::Account& account = *answer.account;
    loadingCoverService->Show(true);
    // The server is given another name for this network than NetworkId, which the sign-in service
    // gets. The id and the callback are copied, as the routine is over when the reply comes.
    networkService->Auth(
        "googlePlayCenter", account.id,
        {this, [=, this, id = account.id](const WebResponse& reply) { CompleteAuth(reply, id, after); }},
        GetToken(),
        fmt::format("&avatarUrl={}&name={}", Url::Encode(account.avatarUrl), Url::Encode(account.name)));
}
