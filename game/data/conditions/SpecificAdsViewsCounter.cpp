/*
 * Raises a stored count for each ad at a place the condition accepts, up to countMax; after Reset
 * the counting, and OnCounted, can come again.
 */
#include "game/data/conditions/SpecificAdsViewsCounter.h"

#include "engine/text/Log.h"
#include "game/basics/SecretValues.h"

#include <algorithm>

bool SpecificAdsViewsCounterCondition::Condition(std::string_view place) const {
    return std::ranges::find(places, place) != places.end();
}

void SpecificAdsViewsCounter::Add(std::string_view place) {
    if (Counted() || !countCondition.Condition(place)) return;
    SecretValues stored(container);
    const int count = stored.Get<int>("count") + 1;
    stored.Keep("count", count);
    Log::Info("{} count - {}", container, count);
    // Add goes no further once the number is reached, so equality holds once: with 3, at the third
    // ad.
    if (count == countMax) OnCounted();
}

bool SpecificAdsViewsCounter::Counted() const {
    return SecretValues(container).Get<int>("count") >= countMax;
}

void SpecificAdsViewsCounter::Reset() {
    Secrets::Remove(container);
}
