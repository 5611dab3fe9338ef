/*
 * Compares the flow in the remote config with "b" at each call.
 */
#include "game/data/conditions/PW1128.h"

#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"

bool PW1128_VipStatusCondition::Condition() const {
    return dataService.RemoteConfig().VipStatusFlow == "b";
}
