#pragma once
#include "game/data/conditions/AbTestCondition.h"
#include "game/data/conditions/LevelCondition.h"

class MissionsData;

// --- Daily missions, from the second level on.

using PW1954_AbTestCondition = AbTestCondition<&RemoteConfigData::DailyMissionsFlow>;

class PW1954_LevelCondition : public LevelCondition {
public:
    explicit PW1954_LevelCondition(const PlayerData& player)
        : LevelCondition(player, 2, "PW1954_LevelCondition") {}
};

// Whether the player has them. His level is asked only where there are any.
inline bool HasDailyMissions(const RemoteConfigData& config, const PlayerData& player) {
    return PW1954_AbTestCondition(config).Condition() && PW1954_LevelCondition(player).Condition();
}

// Whether the missions show when the game starts: as long as there is one to claim.
class PW1954_AppStartCondition : public ICondition {
public:
    explicit PW1954_AppStartCondition(const MissionsData& missions) : missions(missions) {}

    bool Condition() const override;

private:
    const MissionsData& missions;
};
