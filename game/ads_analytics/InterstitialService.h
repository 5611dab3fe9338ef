#pragma once
#include "engine/scene/Host.h"

class IDataService;
class NetworkService;

// Decides when an ad may come between two screens.
class IInterstitialService {
public:
    virtual ~IInterstitialService() = default;

    virtual void DecideAndShowInterstitialBetweenRounds() = 0;
};

class InterstitialService : public Host, public IInterstitialService {
public:
    InterstitialService(Ref<IDataService> dataService, Ref<NetworkService> networkService)
        : dataService(dataService),
          networkService(networkService) {}

    void DecideAndShowInterstitialBetweenRounds() override;

private:
    void GoOnWithMatch();

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
