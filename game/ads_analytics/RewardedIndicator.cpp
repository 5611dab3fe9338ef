/*
 * Shows its object only if a whole video is due for the wager and the player's total of games
 * allows rewarded ads.
 */
#include "game/ads_analytics/RewardedIndicator.h"

#include "engine/scene/SceneObject.h"
#include "game/ads_analytics/ShowAdsConditions.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/RemoteConfigData.h"
#include "game/data/UserData.h"

void RewardedIndicator::ShowFor(int wager) {
    Object().SetActive(!ShouldBeHidden(wager));
}

bool RewardedIndicator::ShouldBeHidden(int wager) {
    const Ref<IDataService> data = Services::Get<IDataService>();
    // One failed test is enough to hide it, and the second is not asked once the first has failed.
    return !ShowAdsConditions::IsWholeVideoDue(wager, data->RemoteConfig()) ||
           !ShowAdsConditions::ShouldShowAdsRewarded(data->User().gamesAmount.total, *data);
}
