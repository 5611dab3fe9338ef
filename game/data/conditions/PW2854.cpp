/*
 * Keeps a stored count of matches and derives from it whether the wheel comes; PW2854_CountMatch
 * raises it only while the test condition holds.
 */
#include "game/data/conditions/PW2854.h"

#include "game/basics/SecretValues.h"

namespace {

constexpr std::string_view container = "PW2854_MatchMakingCountCondition";

}

bool PW2854_MatchMakingCountCondition::Condition() const {
    const int count = SecretValues(container).Get<int>("count");
    const int frequency = remoteConfig.BeforeMatchFlowFrequency;
    // Taken first, as a remainder by 0 is undefined. A frequency of 3 lets counts 0, 3 and 6
    // through.
    if (frequency == 0) return count == 0;
    return frequency == -1 || count % frequency == 0;
}

void PW2854_MatchMakingCountCondition::IncreaseCount() const {
    SecretValues stored(container);
    stored.Keep("count", stored.Get<int>("count") + 1);
}

void PW2854_CountMatch(const RemoteConfigData& config) {
    if (PW2854_AbTestCondition(config).Condition()) PW2854_MatchMakingCountCondition(config).IncreaseCount();
}
