#pragma once
#include "game/data/conditions/AbTestCondition.h"

// --- A wheel that can be turned before a match.

using PW2854_AbTestCondition = AbTestCondition<&RemoteConfigData::BeforeMatchFlow>;

// Whether it comes this time: for the first match, and then for each third or so. With a frequency of 0 it
// comes only for the first one, with -1 always.
class PW2854_MatchMakingCountCondition : public ICondition {
public:
    explicit PW2854_MatchMakingCountCondition(const RemoteConfigData& remoteConfig)
        : remoteConfig(remoteConfig) {}

    bool Condition() const override;
    void IncreaseCount() const;

private:
    const RemoteConfigData& remoteConfig;
};

// For each search, and for each rematch with a robot, which needs none; not in a lesson.
void PW2854_CountMatch(const RemoteConfigData& config);
