/*
 * Acts out the life of an ad with timers and events. Load leads to FinishLoading, Show puts one ad
 * into onScreen, and Close ends it, called by the timer or by CloseEarly. State for each unit
 * lives in units, while onScreen, earned, end and closing belong together and describe the ad that
 * is shown now.
 */
#include "engine/services/DesktopAdvertising.h"

#include "engine/scene/Clock.h"

#include <algorithm>

void DesktopAdvertising::Load(Ad::Format format, const std::string& unit) {
    Ad& ad = units[unit].ad;
    ad.format = format;
    ad.unit = unit;
    ad.network = "desktop";
    ad.revenue = 0.01;
    if (loadError.code != 0) return RaiseLater(OnLoadFailed, ad, loadError);
    if (hasOnlyRewarded && format != Ad::Format::Rewarded)
        return RaiseLater(OnLoadFailed, ad, AdError{AdError::nothingToShow});
    CallLater(0, &DesktopAdvertising::FinishLoading, unit);
}

void DesktopAdvertising::FinishLoading(const std::string& unit) {
    const auto found = units.find(unit);
    // The unit may have been removed by RemoveBanner while it was loading.
    if (found == units.end()) return;
    found->second.isLoaded = true;
    OnLoaded.Raise(found->second.ad);
}

bool DesktopAdvertising::IsLoaded(const std::string& unit) const {
    const auto found = units.find(unit);
    return found != units.end() && found->second.isLoaded;
}

void DesktopAdvertising::Show(const std::string& unit, const std::string& placement,
                              const Callback<>& whenEarned) {
    // A copy, so the placement of this showing is not kept in the unit.
    Ad ad = units[unit].ad;
    ad.unit = unit;
    ad.placement = placement;
    if (showError.code != 0) return RaiseLater(OnShowFailed, ad, showError);
    if (!IsLoaded(unit) || onScreen) return RaiseLater(OnShowFailed, ad, AdError{AdError::nothingToShow});
    // One load serves one showing.
    units[unit].isLoaded = false;
    onScreen = ad;
    earned = whenEarned;
    RaiseLater(OnShown, ad);
    RaiseLater(OnPaid, ad);
    // Shown at 20 for 5 seconds, it ends at 25, and at 22 SecondsLeft gives 3.
    end = Clock::Time() + secondsOnScreen;
    closing = CallLater(secondsOnScreen, &DesktopAdvertising::Close, paysRewards);
    // Comes last, so that a handler finds onScreen and end already set.
    OnCovered.Raise(*this);
}

float DesktopAdvertising::SecondsLeft() const {
    return onScreen ? static_cast<float>(std::max(0.0, end - Clock::Time())) : 0;
}

void DesktopAdvertising::Click() {
    if (onScreen) RaiseLater(OnClicked, *onScreen);
}

void DesktopAdvertising::CloseEarly() {
    if (!onScreen) return;
    // Otherwise the timer would call Close again with onScreen empty.
    Stop(closing);
    Close(false);
}

void DesktopAdvertising::Expire() {
    // Banners count too, so SeenBanner finds none until they are loaded again.
    for (auto& [name, unit] : units) unit.isLoaded = false;
}

void DesktopAdvertising::Close(bool isWatched) {
    // Needs an ad on screen. It is copied because the reset destroys it, and the events still need
    // it.
    const Ad ad = *onScreen;
    onScreen.reset();
    if (ad.format == Ad::Format::Rewarded && isWatched) {
        CallLater(0, earned);
        RaiseLater(OnRewarded, ad);
    }
    RaiseLater(OnClosed, ad);
}

void DesktopAdvertising::PlaceBanner(const std::string& unit, const std::string& placement,
                                     const BannerPlace& place) {
    // Asked before units[unit] creates the entry. A later call for the same unit only changes its
    // placement and place, without another load.
    const bool isNew = !units.contains(unit);
    units[unit].ad.placement = placement;
    units[unit].place = place;
    if (isNew) Load(Ad::Format::Banner, unit);
}

void DesktopAdvertising::ShowBanner(const std::string& unit, bool isShown) {
    units[unit].isShown = isShown;
}

void DesktopAdvertising::RemoveBanner(const std::string& unit) {
    units.erase(unit);
}

std::optional<BannerPlace> DesktopAdvertising::SeenBanner(const std::string& unit) const {
    const auto found = units.find(unit);
    if (found == units.end() || !found->second.isLoaded || !found->second.isShown) return std::nullopt;
    return found->second.place;
}
