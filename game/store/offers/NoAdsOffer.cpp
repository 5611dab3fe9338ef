/*
 * Offers the VIP upsell when the VIP condition holds and the one without ads otherwise, handing on
 * the same two callbacks.
 */
#include "game/store/offers/NoAdsOffer.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1128.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

void NoAdsOffer::PressBanner() {
    AnalyticsManager::BannerNoAdsPressed();
    OfferProcessor::PressBanner();
}

bool NoAdsOffer::ShowOffer(const Callback<>& afterBuy, const Callback<>& noAction, const Callback<>&) {
    // Leaves before either window is asked for, so the caller gets false and no callback has been
    // passed on.
    if (!CanOpenScreens()) return false;
    WindowService& windows = *Services::Get<WindowService>();
    if (PW1128_VipStatusCondition(*Services::Get<IDataService>()).Condition()) {
        windows.ShowVipStatusUpsell(afterBuy, noAction);
    } else {
        windows.ShowNoAdsUpsell(afterBuy, noAction);
    }
    return true;
}
