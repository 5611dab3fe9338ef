#pragma once
#include "game/data/conditions/AbTestCondition.h"

class PlayerData;

// --- The games Draw and Block open at a level, which the player is told once.

using PW1930_AbTestCondition = AbTestCondition<&RemoteConfigData::UnlockDrawAndBlockAt20Flow>;

class PW1930_EarnedNeededLevelCondition : public ICondition {
public:
    PW1930_EarnedNeededLevelCondition(const PlayerData& player, const RemoteConfigData& remoteConfig)
        : player(player),
          remoteConfig(remoteConfig) {}

    // Where they are open from the start, there is nothing to tell.
    bool Condition() const override;

    bool HaveToShowUnlockedDrawBlock() const;
    void SetShowed() const;

private:
    const PlayerData& player;
    const RemoteConfigData& remoteConfig;
};
