/*
 * Opens the upsell screen for the subscription and, if the player declines, tries the offer
 * without ads. A press on the banner is reported to analytics before the usual path to ShowOffer.
 */
#include "game/store/offers/SubscriptionOffer.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/data/IDataService.h"
#include "game/services/Services.h"
#include "game/store/offers/NoAdsDownsellShowController.h"
#include "game/store/upsells/UpsellManager.h"
#include "game/ui/DialogManager.h"

void SubscriptionOffer::PressBanner() {
    AnalyticsManager::BannerSubscriptionPressed();
    OfferProcessor::PressBanner();
}

bool SubscriptionOffer::ShowOffer(const Callback<>& afterBuy, const Callback<>& noAction,
                                  const Callback<>& buyPressAction) {
    // CanOpenScreens comes first because it makes sure that DialogManager::Instance exists before
    // it is used.
    if (!CanOpenScreens() || DialogManager::Instance->CheckOpenDialogsExists() || !UpsellManager::Instance)
        return false;
    // Captured by value, as this runs after ShowOffer has returned and the caller's callbacks may
    // be gone.
    const auto offerLess = [=] {
        PurchaseAnalytics::SetPurchaseReason(PurchaseReason::SubscriptionOffer);
        NoAdsDownsellShowController downsell(Services::Get<IDataService>());
        // If the second offer doesn't open, nobody else would report the end, so noAction is
        // called here.
        if (!downsell.TryShow(afterBuy, noAction)) noAction();
    };
    return UpsellManager::Instance->ShowUpsellByRemoteConfig(afterBuy, {this, offerLess}, buyPressAction);
}
