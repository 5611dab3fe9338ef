/*
 * Passes on what the missions answer at each call.
 */
#include "game/data/conditions/PW1954.h"

#include "game/data/player/MissionsData.h"

bool PW1954_AppStartCondition::Condition() const {
    return missions.IsAllCompleted();
}
