/*
 * Sends the phone's push token to the server from a routine, because the token has to be waited
 * for; an empty one is not sent.
 */
#include "game/social/CloudTokenHelper.h"

#include "engine/services/IPushMessages.h"
#include "game/core/Services.h"
#include "game/net/NetworkService.h"

namespace {

Routine SendToken(Ref<NetworkService> network) {
    const std::string token = co_await Services::Get<IPushMessages>()->Token();
    if (!token.empty()) network->SendFirebaseToken(token);
}

}

void CloudTokenHelper::SendCloudToken(NetworkService& networkService) {
    // SendToken uses the push service without asking whether it is there, so this check has to
    // come before it.
    if (Services::Get<IPushMessages>()) networkService.Start(SendToken(&networkService));
}
