#include "game/data/conditions/PW1820.h"

#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/conditions/RegistrationVersion.h"

bool PW1820_IncreaseTheTurnTimerForNewUsers::Condition() const {
    return IsRegisteredSince(dataService.User(), 45) && dataService.Player().Level() < 10;
}
