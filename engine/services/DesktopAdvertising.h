#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IAdvertising.h"

#include <map>

// Ads on a desktop, which has rewarded ones only. In place of a video somebody may show a card for as long;
// all else is as with real ones.
class DesktopAdvertising : public DesktopService, public IAdvertising {
public:
    // What comes of the next calls. An error with a code makes them fail.
    Region region{.isReady = true, .country = "US"};
    AdError loadError;
    AdError showError;
    bool hasOnlyRewarded = true;
    bool paysRewards = true; // else the player closes the video too early
    float secondsOnScreen = 5;

    // One covers the screen from now on.
    Event<DesktopAdvertising&> OnCovered;
    float SecondsLeft() const;
    // The player taps it, or closes it before it has ended.
    void Click();
    void CloseEarly();
    // Nothing that was loaded can be shown any more.
    void Expire();

    // Where the banner is seen, if it is.
    std::optional<BannerPlace> SeenBanner(const std::string& unit) const;

    AsyncResult<Region> Start() override {
        return AnswerLater([this] { return region; });
    }
    void Load(Ad::Format format, const std::string& unit) override;
    bool IsLoaded(const std::string& unit) const override;
    void Show(const std::string& unit, const std::string& placement,
              const Callback<>& whenEarned = {}) override;
    void PlaceBanner(const std::string& unit, const std::string& placement,
                     const BannerPlace& place) override;
    void ShowBanner(const std::string& unit, bool isShown) override;
    void RemoveBanner(const std::string& unit) override;

private:
    struct Unit {
        Ad ad;
        bool isLoaded = false;
        bool isShown = false;
        BannerPlace place = {};
    };

    void FinishLoading(const std::string& unit);
    void Close(bool isWatched);

    std::map<std::string, Unit> units;
    std::optional<Ad> onScreen;
    Callback<> earned; // by it
    double end = 0;    // of it, in game time
    Handle closing;
};
