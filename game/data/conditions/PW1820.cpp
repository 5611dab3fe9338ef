/*
 * Both have to hold at the time of the call; reaching level 10 ends it.
 */
#include "game/data/conditions/PW1820.h"

#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"

bool PW1820_IncreaseTheTurnTimerForNewUsers::Condition() const {
    return dataService.User().IsRegisteredSince(45) && dataService.Player().Level() < 10;
}
