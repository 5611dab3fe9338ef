#pragma once
#include "game/data/conditions/AbTestCondition.h"

// --- A roulette for free chips, once a day on the player's calendar.

using PW3132_AbTestCondition = AbTestCondition<&RemoteConfigData::RouletteFreeChipsFlow>;

class PW3132_OneTimePerDayCondition : public ICondition {
public:
    bool Condition() const override;
    void SetLastDay() const;
};
