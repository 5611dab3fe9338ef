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
    InterstitialService(Ref<IDataService> dataService, Ref<NetworkService>) : dataService(dataService) {}

    void DecideAndShowInterstitialBetweenRounds() override;

private:
    Ref<IDataService> dataService;
};
