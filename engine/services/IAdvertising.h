#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Event.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <string>

// An advertisement of one of the game's ad units. What is not known yet is empty.
struct Ad {
    enum class Format : std::uint8_t { Banner, Interstitial, Rewarded };

    Format format = Format::Banner;
    std::string unit;
    std::string placement = {}; // where in the game it was shown
    std::string network = {};
    double revenue = 0; // in dollars
};

struct AdError {
    static constexpr int nothingToShow = 204;

    int code = 0;
    std::string message = {};
};

// Where a banner lies, in points: pixels divided by the screen's density.
struct BannerPlace {
    std::optional<glm::vec2>
        corner;      // its upper left one, from that of the screen; at the upper right without it
    float width = 0; // the network's own width if it is 0
};

// Shows ads of whichever network pays best. An ad is loaded before it is shown, and a rewarded one tells of
// the reward before it is closed.
class IAdvertising {
public:
    struct Region {
        bool isReady = false;
        std::string country = {};
        bool needsConsent = false; // the law there wants the player to be asked
    };

    virtual ~IAdvertising() = default;

    // Once, before all else. Asks the player for consent where that is needed.
    virtual AsyncResult<Region> Start() = 0;

    virtual void Load(Ad::Format format, const std::string& unit) = 0;
    virtual bool IsLoaded(const std::string& unit) const = 0;
    // An interstitial or a rewarded ad, over the whole screen. The action is called once, right before
    // OnRewarded: whatever has become of the screen below, its owner hears that the player has earned it.
    virtual void Show(const std::string& unit, const std::string& placement,
                      const Callback<>& whenEarned = {}) = 0;

    // A banner loads by itself once it has a place, and stays hidden until it is shown.
    virtual void PlaceBanner(const std::string& unit, const std::string& placement,
                             const BannerPlace& place) = 0;
    virtual void ShowBanner(const std::string& unit, bool isShown) = 0;
    virtual void RemoveBanner(const std::string& unit) = 0;

    Event<const Ad&> OnLoaded;
    Event<const Ad&, const AdError&> OnLoadFailed;
    Event<const Ad&> OnShown;
    Event<const Ad&, const AdError&> OnShowFailed;
    Event<const Ad&> OnClicked;
    Event<const Ad&> OnRewarded;
    Event<const Ad&> OnClosed;
    Event<const Ad&> OnPaid;
};
