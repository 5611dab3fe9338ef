#pragma once
#include "game/ads/AdManagerBase.h"

// Tells for what a player watches an ad, by the screen of the menu at which he does.
class RewardAdShowController {
public:
    static RewardAdSourceType GetSourceType();
};
