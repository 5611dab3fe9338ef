/*
 * Both conditions ask the data service anew at each call and keep no answer, so a change there
 * counts at the next call.
 */
#include "game/data/conditions/PW6656.h"

#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"

bool PW6656_NewNoAdsUpsellFlowCondition::Condition() const {
    return dataService.RemoteConfig().NoAdsUpsellFlow == "b" && !dataService.User().noAds;
}

bool PW6656_NewUserCondition::Condition() const {
    return dataService.User().IsRegisteredSince(36);
}
