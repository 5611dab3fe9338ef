#include "game/ads_analytics/PurchaseAnalytics.h"

#include "engine/text/Log.h"

void PurchaseAnalytics::SetPurchaseReason(const std::string& source) {
    currentPurchaseReason = source;
    Log::Info("Purchase reason: {}", source);
}
