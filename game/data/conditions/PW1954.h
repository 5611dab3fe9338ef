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

// Whether the missions show when the game starts: as long as there is one to claim.
class PW1954_AppStartCondition : public ICondition {
public:
    explicit PW1954_AppStartCondition(const MissionsData& missions) : missions(missions) {}

    bool Condition() const override;

private:
    const MissionsData& missions;
};
