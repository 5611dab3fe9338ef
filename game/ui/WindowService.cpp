/*
 * Shows short messages and the no-ads banner as windows in one shared container, upsells. The
 * views for experience, live ops and flying currency differ only in their text and currency: each
 * hands both to ShowMessage, which loads a new window per call and passes everything on in a
 * bundle. The banner, in contrast, is loaded on first use and kept for later calls.
 */
#include "game/ui/WindowService.h"

#include "game/ads_analytics/AdManagerBase.h"
#include "game/core/Services.h"
#include "game/ui/IUIFactory.h"

#include <fmt/format.h>

namespace {

// DominoChips has no case of its own: it gets the chips by the default, as does whatever else
// isn't listed.
std::string_view PictureOf(StoreBuyableItem item) {
    switch (item) {
    case StoreBuyableItem::GoldBones: return "currency-gold-bone";
    case StoreBuyableItem::Token: return "currency-token";
    case StoreBuyableItem::Experience: return "icon-star";
    default: return "currency-chips";
    }
}

}

WindowService::WindowService(Ref<IUIFactory> uiFactory, Ref<NetworkService>, Ref<IDataService>) {
    if (uiFactory) uiFactory->CreateRoot();
}

// The upsell is looked up by name, as no reference to it is kept here. If there is none, the ad
// manager's flag stays as it was.
void WindowService::HideNoAdsUpsell() {
    const Ref<SceneObject> upsell = upsells->Root().Find("NoAdsUpsell");
    if (!upsell) return;
    upsell->Get<Window>()->Dismiss();
    if (AdManagerBase::I) AdManagerBase::I->IsUpsellShowing = false;
}

void WindowService::ShowNoAdsBanner() {
    if (!noAdsBanner) {
        noAdsBanner = Services::Get<ViewLocator>()->LoadWindow<Window>("UI/NoAdsBanner", upsells);
        noAdsBanner->Create({});
    }
    noAdsBanner->Show();
}

void WindowService::HideNoAdsBanner(bool useAnimation) {
    if (noAdsBanner) noAdsBanner->Hide(useAnimation);
}

void WindowService::ShowEarnedXpView(const std::string& message) {
    ShowMessage(message, StoreBuyableItem::Experience, {});
}

// Both values go into one sum, so 100 and 20 show as "+120".
void WindowService::ShowEarnedLiveOpsView(int, int value, int additionalValue, AsyncResult<> result) {
    ShowMessage(fmt::format("+{}", value + additionalValue), StoreBuyableItem::DominoChips, result);
}

void WindowService::ShowFlyingCurrencyView(const FlyingCurrencyViewConfig::Item& config,
                                           AsyncResult<> result) {
    ShowMessage(fmt::format("+{}", config.amount), config.type, result);
}

void WindowService::ShowMessage(const std::string& text, StoreBuyableItem about,
                                const AsyncResult<>& result) {
    Bundle bundle;
    bundle.Put("text", text);
    bundle.Put("picture", std::string(PictureOf(about)));
    bundle.Put("result", result);
    const Ref<Window> view = Services::Get<ViewLocator>()->LoadWindow<Window>("UI/ShortMessageView", upsells);
    view->Create(bundle);
    view->Show();
}
