#pragma once
#include "engine/scene/Callback.h"

#include <cstdint>

class IDataService;
class NetworkService;
enum class InterstitialSourceType : std::uint8_t;

// Decides when an ad may come between two screens.
class IInterstitialService {
public:
    virtual ~IInterstitialService() = default;

    virtual bool ShouldWatchAd() const = 0;
    // The action comes in any case, after the ad if there is one.
    virtual void DecideAndShowInterstitial(InterstitialSourceType source, const Callback<>& afterAction) = 0;
    virtual void TryToShowInterstitialBetweenRounds() = 0;
};

class InterstitialService : public Host, public IInterstitialService {
public:
    InterstitialService(Ref<IDataService> dataService, Ref<NetworkService> networkService)
        : dataService(dataService),
          networkService(networkService) {}

    bool ShouldWatchAd() const override;
    void DecideAndShowInterstitial(InterstitialSourceType source, const Callback<>& afterAction) override;
    void TryToShowInterstitialBetweenRounds() override;

private:
    void GoOnWithMatch();

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
