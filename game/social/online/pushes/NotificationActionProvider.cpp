#include "game/social/online/pushes/NotificationActionProvider.h"

#include "engine/text/Json.h"
#include "engine/text/Log.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/social/online/processors/MessageProcessor.h"

#include <utility>

namespace {

struct NotificationRequest {
    StoreBuyableItem item = StoreBuyableItem::Item;
    int amount = 0;

    void Fields(FieldList& f) {
        f("item", item);
        f("amount", amount);
    }
};

}

void NotificationActionProvider::TryToCallAction(std::string_view action, UserData& user,
                                                 NetworkService& network) {
    NotificationRequest request;
    // The server counts it as given, also if it was nothing.
    const bool isGift = Json::Parse(action).ToStrictly(request) && request.amount > 0;
    if (!isGift) {
        Log::Warning("Unable to call the '{}'", action);
        return MessageProcessor::Forget(action);
    }
    // The profile tells of it only after the server has paid.
    if (!std::exchange(user.isGotApologizesTokens2022, true))
        network.WinThing(request.amount, request.item, CurrencyFlowPlace::ApologizesPushNotifications);
    MessageProcessor::ForgetAll();
}
