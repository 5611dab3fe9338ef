/*
 * Sends a purchase to the analytics manager and to the attribution service, and tags the first
 * report with the reason set last. SetPurchaseReason has to run before PurchaseItem, and its text
 * stays in force for later purchases until another one replaces it.
 */
#include "game/analytics/PurchaseAnalytics.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/AttributionService.h"
#include "game/data/Situation.h"
#include "game/data/goods/StoreBuyableItemUtility.h"
#include "game/net/PurchaseRequestData.h"

void PurchaseAnalytics::PurchaseItem(const PurchaseRequestData& request) {
    AnalyticsManager::ItemPurchaseEvent(request.whatToBuy + "_" + request.id,
                                        StoreBuyableItemUtility::FromString(request.whatToPay),
                                        request.amount, currentPurchaseReason);
    // Create may give nothing; then this second report is left out.
    if (const auto purchase = AttributionService::Create(AttributionEvents::Purchase)) purchase->Track();
    Log::Info("PurchaseAnalytics: purchase at {} + {}", currentPurchaseReason,
              EnumNames<WindowType>::Of(Situation::CurrentWindow()));
}

void PurchaseAnalytics::SetPurchaseReason(std::string_view source) {
    currentPurchaseReason = source;
    Log::Info("PurchaseAnalytics: current source = {}", source);
}
