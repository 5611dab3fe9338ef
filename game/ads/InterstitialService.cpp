/*
 * Decides whether an interstitial is due and leads the game past it. A request passes the blocking
 * checks, then the frequency counter of its source, then the general ad conditions; after a yes
 * the ad manager gets the action to run afterwards. Between rounds, flags on the network service
 * hold the match until GoOnWithMatch lets it resume.
 */
#include "game/ads/InterstitialService.h"

#include "game/ads/AdManagerBase.h"
#include "game/ads/ShowAdsConditions.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1711.h"
#include "game/data/conditions/PW2591.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"
#include "game/ui/DialogManager.h"

#include <algorithm>

namespace {

// The ads around a match in a room of the server tell where it was.
bool TellsOfRoom(InterstitialSourceType source) {
    return source == InterstitialSourceType::MatchPlayerFromMainMenu ||
           source == InterstitialSourceType::LeaveMatch || source == InterstitialSourceType::PlayAgain;
}

}

// --- Whether there may be one

bool InterstitialService::ShouldWatchAd(InterstitialSourceType source) {
    // A refusal here comes before IsDue and leaves the counters as they were.
    if (!AdManagerBase::I || Situation::LostConnectionMain() || IsStillWithoutAds()) return false;
    const UserData& user = dataService->User();
    // IsDue stands first, so a request counts even if the ad conditions then refuse it.
    return IsDue(source) && ShowAdsConditions::ShouldShowAdsInterstitial(user.gamesAmount.total, user);
}

// New players begin with some matches without.
bool InterstitialService::IsStillWithoutAds() const {
    const UserData& user = dataService->User();
    return PW1711_AbTestCondition(dataService->RemoteConfig(), user).Condition() &&
           !PW1711_FirstTenMatchesCondition(user).Condition();
}

// Main menu matches and mini games are counted apart, so they do not shift the rhythm of the other
// sources, which share one counter. With a frequency of 3, two requests get a no and the third a
// yes, and the count starts again from 0.
bool InterstitialService::IsDue(InterstitialSourceType source) {
    const RemoteConfigData& config = dataService->RemoteConfig();
    switch (source) {
    case InterstitialSourceType::MatchPlayerFromMainMenu:
        return mainMenuMatchesCounter.Request(config.AdFrequencyMatchesFromMainMenu);
    case InterstitialSourceType::MiniGames: return miniGamesCounter.Request(config.AdFrequencyMiniGames);
    default: return defaultCounter.Request(config.AdFrequencyMatches);
    }
}

void InterstitialService::DecideAndShowInterstitial(InterstitialSourceType source,
                                                    const Callback<>& afterAction) {
    // Without an ad the action runs right here, before the method returns.
    if (!ShouldWatchAd(source)) return afterAction();
    AnalyticParameters parameters;
    const RoomData& room = dataService->Room();
    if (TellsOfRoom(source))
        parameters = {{"room_name", room.sceneName}, {"players_count", room.PlayersMin()}};
    AdManagerBase::I->ShowInterstitial(source, afterAction, {}, parameters);
}

// --- Between two rounds

void InterstitialService::TryToShowInterstitialBetweenRounds() {
    // The robots are checked first, so a match with other real people does not use up a request of
    // the shared counter.
    if (!IsAllRobots(dataService->Match()) || !ShouldWatchAd(InterstitialSourceType::BetweenRounds))
        return EndRoundPause();
    AnalyticsManager::StartShowAdsBetweenRounds();
    // Set before the ad is asked for: if none is loaded, the ad manager may finish at once, and
    // GoOnWithMatch would run inside the call below.
    networkService->needToAwaitRoundStart = networkService->needOfflineRoundAwait = true;
    AdManagerBase::I->ShowInterstitial(InterstitialSourceType::BetweenRounds,
                                       {this, &InterstitialService::GoOnWithMatch});
}

bool InterstitialService::IsAllRobots(const MatchData& matchData) const {
    // The one real player allowed is the player himself.
    return !OpenTable::Present() || matchData.RealPlayerCount() <= 1;
}

bool InterstitialService::IsDisconnected(const MatchData& matchData) const {
    return !OpenTable::Present() || std::ranges::any_of(matchData.players, &SimplePlayerInfo::isDisconnected);
}

void InterstitialService::EndRoundPause() {
    // The way without an ad: the flags for waiting have not been set, so lifting the pause is
    // enough.
    PW2591_ShowRoundSummaryCondition(dataService->Match()).SetGoWatchAdForReward(false);
    networkService->DeactivateRoundPause();
}

void InterstitialService::GoOnWithMatch() {
    PW2591_ShowRoundSummaryCondition(dataService->Match()).SetGoWatchAdForReward(false);
    // Dropped before the return to the match, which must not find it still set.
    networkService->needOfflineRoundAwait = false;
    networkService->ReturnToMissedGameAfterAd();
    AnalyticsManager::StopShowAdsBetweenRounds();
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    Services::Get<ILoadingCoverService>()->Hide(0);
}
