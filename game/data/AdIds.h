#pragma once
#include <string>

// What the advertising network calls the places in the game where ads are shown.
struct AdIds {
    std::string BannerDefault = "banner-default";
    std::string InterstitialDefault = "interstitial-default";
    std::string RewardedDefault = "rewarded-default";
    std::string RewardedRefund = "rewarded-refund";
};
