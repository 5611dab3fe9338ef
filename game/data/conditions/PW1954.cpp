#include "game/data/conditions/PW1954.h"

#include "game/data/MissionsData.h"

bool PW1954_AppStartCondition::Condition() const {
    return missions.IsAllCompleted();
}
