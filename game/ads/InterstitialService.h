#pragma once
#include "engine/scene/Callback.h"
#include "game/ads/FrequencyCounter.h"

#include <cstdint>

class IDataService;
class MatchData;
class NetworkService;
enum class InterstitialSourceType : std::uint8_t;

// Decides when an ad may come between two screens.
class IInterstitialService {
public:
    virtual ~IInterstitialService() = default;

    // Each question counts, since there is one at every so many: so it is asked once, right before an ad.
    virtual bool ShouldWatchAd(InterstitialSourceType source) = 0;
    // Asks, too. The action comes in any case, after the ad if there is one.
    virtual void DecideAndShowInterstitial(InterstitialSourceType source, const Callback<>& afterAction) = 0;
    // The match goes on by itself.
    virtual void TryToShowInterstitialBetweenRounds() = 0;

    // Nobody at the table would wait for the player.
    virtual bool IsAllRobots(const MatchData& matchData) const = 0;
    virtual bool IsDisconnected(const MatchData& matchData) const = 0; // some player
};

class InterstitialService : public Host, public IInterstitialService {
public:
    InterstitialService(Ref<IDataService> dataService, Ref<NetworkService> networkService)
        : dataService(dataService),
          networkService(networkService) {}

    bool ShouldWatchAd(InterstitialSourceType source) override;
    void DecideAndShowInterstitial(InterstitialSourceType source, const Callback<>& afterAction) override;
    void TryToShowInterstitialBetweenRounds() override;
    bool IsAllRobots(const MatchData& matchData) const override;
    bool IsDisconnected(const MatchData& matchData) const override;

private:
    bool IsStillWithoutAds() const;
    bool IsDue(InterstitialSourceType source);
    void EndRoundPause();
    void GoOnWithMatch();

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;

    FrequencyCounter defaultCounter;
    FrequencyCounter mainMenuMatchesCounter;
    FrequencyCounter miniGamesCounter;
};
