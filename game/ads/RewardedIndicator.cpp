/*
 * Shows its object when two conditions hold together: a whole video is due for the wager, and the
 * player may see rewarded ads after at least one match. Both are read when ShowFor runs, so a
 * later change needs another call.
 */
#include "game/ads/RewardedIndicator.h"

#include "engine/scene/SceneObject.h"
#include "game/ads/ShowAdsConditions.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"

void RewardedIndicator::ShowFor(int wager) {
    Object().SetActive(!ShouldBeHidden(wager));
}

bool RewardedIndicator::ShouldBeHidden(int wager) {
    const Ref<IDataService> data = Services::Get<IDataService>();
    return !ShowAdsConditions::IsWholeVideoDue(wager, data->RemoteConfig()) ||
           !ShowAdsConditions::ShouldShowAdsRewarded(data->User().gamesAmount.total, *data);
}
