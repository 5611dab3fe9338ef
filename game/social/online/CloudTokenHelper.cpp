/*
 * Fetches the push token in a routine that the network service runs, so the caller need not wait,
 * and sends it on if it is not empty.
 */
#include "game/social/online/CloudTokenHelper.h"

#include "engine/services/IPushMessages.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

namespace {

Routine SendToken(Ref<NetworkService> network) {
    const std::string token = co_await Services::Get<IPushMessages>()->Token();
    if (!token.empty()) network->SendFirebaseToken(token);
}

}

void CloudTokenHelper::SendCloudToken(NetworkService& networkService) {
    if (Services::Get<IPushMessages>()) networkService.Start(SendToken(&networkService));
}
