#pragma once
#include "game/data/conditions/SpecificAdsViewsCounter.h"

#include <string_view>

// Counts the ads that say most about a player, over all runs of the game: those at the start of a match,
// after it and for a turn of the wheel. It is told when he has seen ten of them, and again at twenty.
class SpecialAdsViews {
public:
    SpecialAdsViews();

    // One goes by the event that tells of its start.
    void Add(std::string_view startEvent);

private:
    SpecificAdsViewsCounterCondition condition;
    SpecificAdsViewsCounter ten;
    SpecificAdsViewsCounter twenty;
};
