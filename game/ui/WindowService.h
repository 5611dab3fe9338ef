#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/ui/ViewLocator.h"
#include "game/data/ViewConfigs.h"

#include <string>

class IDataService;
class IUIFactory;
class NetworkService;

// Opens the windows that lie over whatever scene there is.
class WindowService : public Host {
public:
    WindowService(Ref<IUIFactory> uiFactory, Ref<NetworkService> networkService,
                  Ref<IDataService> dataService);

    // The offer to play without ads, and the banner that leads to it.
    void HideNoAdsUpsell();
    void ShowNoAdsBanner();
    void HideNoAdsBanner(bool useAnimation);

    void ShowEarnedXpView(const std::string& message);
    // Both complete the result when the window has gone.
    void ShowEarnedLiveOpsView(int type, int value, int additionalValue, AsyncResult<> result);
    void ShowFlyingCurrencyView(const FlyingCurrencyViewConfig::Item& config, AsyncResult<> result);

private:
    void ShowMessage(const std::string& text, StoreBuyableItem about, const AsyncResult<>& result);

    Ref<WindowContainer> upsells = WindowContainer::Named("Upsells");
    Ref<Window> noAdsBanner;
};
