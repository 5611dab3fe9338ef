/*
 * Reports purchases made with a game currency, along with the reason last set. SetPurchaseReason
 * has to come first, and its text stays for later purchases until it is replaced.
 */
#include "game/ads_analytics/PurchaseAnalytics.h"

#include "engine/text/Log.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/net/PurchaseRequestData.h"
#include "game/store/StoreBuyableItemUtility.h"

void PurchaseAnalytics::PurchaseItem(const PurchaseRequestData& request) {
    // With whatToBuy "Avatar" and id "7", the item is told as "Avatar_7".
    AnalyticsManager::ItemPurchaseEvent(request.whatToBuy + "_" + request.id,
                                        StoreBuyableItemUtility::FromString(request.whatToPay),
                                        request.amount, currentPurchaseReason);
}

void PurchaseAnalytics::SetPurchaseReason(const std::string& source) {
    currentPurchaseReason = source;
    Log::Info("Purchase reason: {}", source);
}
