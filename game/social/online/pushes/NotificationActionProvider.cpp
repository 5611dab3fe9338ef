#include "game/social/online/pushes/NotificationActionProvider.h"

#include "engine/text/Json.h"
#include "engine/text/Log.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/social/online/processors/MessageProcessor.h"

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

void NotificationActionProvider::TryToCallAction(std::string_view action, const UserData& user,
                                                 NetworkService& network) {
    MessageProcessor::Forget(action);
    NotificationRequest request;
    // The server counts it as given, also if it was nothing.
    const bool isGift = Json::Parse(action).ToStrictly(request) && request.amount > 0;
    if (!isGift) {
        Log::Warning("Unable to call the '{}'", action);
    } else if (!user.isGotApologizesTokens2022) {
        network.WinThing(request.amount, request.item, CurrencyFlowPlace::ApologizesPushNotifications);
    }
}
