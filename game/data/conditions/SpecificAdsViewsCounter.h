#pragma once
#include "engine/scene/Callback.h"
#include "game/data/conditions/ICondition.h"

#include <string>
#include <vector>

// Whether an ad's place is one of these.
class SpecificAdsViewsCounterCondition : public IStringCondition {
public:
    explicit SpecificAdsViewsCounterCondition(std::vector<std::string> places) : places(std::move(places)) {}

    bool Condition(std::string_view place) const override;

private:
    std::vector<std::string> places;
};

// Counts the ads that a player has watched, over all runs of the game, and tells once when there were enough.
class SpecificAdsViewsCounter : public ICounter {
public:
    SpecificAdsViewsCounter(const IStringCondition& countCondition, int countMax, std::string_view container,
                            Callback<> OnCounted = {})
        : countCondition(countCondition),
          countMax(countMax),
          container(container),
          OnCounted(std::move(OnCounted)) {}

    void Add(std::string_view place) override;
    bool Counted() const override;
    void Reset();

private:
    const IStringCondition& countCondition;
    int countMax;
    std::string container; // where this device remembers the number
    Callback<> OnCounted;
};
