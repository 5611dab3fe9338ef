/*
 * Asks for a Game Center account under the loading cover and passes it to the game's server, whose
 * reply goes to CompleteAuth. Without an account the callback, the failed result and an error
 * dialog follow, in that order.
 */
#include "game/social/signin/GameCenterWrapper.h"

#include "engine/text/Log.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

void GameCenterWrapper::Auth(const Callback<>& after) {
    loadingCoverService->Show(true);
    Start(SignIn(after));
}

Routine GameCenterWrapper::SignIn(Callback<> after) {
    const ISignIn::Answer answer = co_await Services::Get<ISignIn>()->SignIn(std::string(NetworkId()), {});
    if (!answer.account) {
        Log::Error("Authenticate Error: {}", answer.error);
        after();
        sendOnAuth(false, *networkService);
        DialogManager::Instance->ShowGCErrorDialog({});
        co_return;
    }
    const ISignIn::Account& account = *answer.account;
    // Id and name travel as one string, such as "G1/Ana", and the network is called "gameCenter"
    // here, not "gc".
    networkService->Auth(
        "gameCenter", account.id + "/" + account.name,
        {this, [=, this, id = account.id](const WebResponse& reply) { CompleteAuth(reply, id, after); }},
        GetToken());
}
