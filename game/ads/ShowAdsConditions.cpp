/*
 * Answers from the player's flags, the number of matches played and the remote configuration, and
 * keeps no state. Interstitials obey noAds directly, while rewarded ads and banners go through
 * MayShow, where the configuration decides whether noAds counts.
 */
#include "game/ads/ShowAdsConditions.h"

#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"

namespace {

// For some players, to be without ads means to be without all of them.
bool MayShow(IDataService& dataService) {
    // With the flow "a", a player with noAds gets false here; with another value the same player
    // gets true, and noAds then stops interstitials alone.
    return dataService.RemoteConfig().NoAdsUpsellFlow != "a" ||
           ShowAdsConditions::ShouldShowAdsDefault(dataService.User());
}

}

bool ShowAdsConditions::ShouldShowAdsDefault(const UserData& userData) {
    return !userData.noAds;
}

bool ShowAdsConditions::ShouldShowAdsInterstitial(int playedMatchesCount, const UserData& userData) {
    return ShouldShowAdsDefault(userData) && playedMatchesCount > 0;
}

bool ShowAdsConditions::ShouldShowAdsRewarded(int playedMatchesCount, IDataService& dataService) {
    return MayShow(dataService) && playedMatchesCount > 0;
}

bool ShowAdsConditions::ShouldShowAdsBanner(IDataService& dataService) {
    return !dataService.User().hideBannerAds && MayShow(dataService);
}

bool ShowAdsConditions::IsWholeVideoDue(int wager, const RemoteConfigData& config) {
    return wager == 0 && config.IsRewardedAdToStart;
}
