// What happens between two rounds: a player who has only bots at his table sees how the match stands, and
// there may be an ad.
#include "engine/scene/Clock.h"
#include "game/ads/InterstitialService.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW2591.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/match/level/Level.h"
#include "game/net/NetworkService.h"
#include "game/profile/AvatarInfo.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>

namespace {

constexpr float secondsForPortrait = 3; // to fetch it

}

// The result is true if the player has won the bonus of the summary.
Routine Level::ShowSomeAdvertisement(AsyncResult<bool> result) {
    // Outside the test the result is left incomplete. OnRoundEnd asks IsDone before it reads the
    // value, so that counts as no bonus.
    if (!PW2591_AbTestCondition(dataService->RemoteConfig()).Condition()) co_return ShowInterstitial();
    const PW2591_ShowRoundSummaryCondition summary(Match());
    if (summary.Condition()) co_return co_await ShowRoundSummary(result);
    // A round without a summary frees the bonus again: TakeBonusTurn may give it in a later round
    // that the player wins.
    summary.SetAnotherOneRound(true);
    ShowInterstitial();
}

Routine Level::ShowRoundSummary(AsyncResult<bool> result) {
    const PW2591_ShowRoundSummaryCondition summary(Match());
    const bool hasLaidLast = Match().roundWinnerId == Match().MyPlayerInfo().Id;
    RoundSummaryViewConfig config{.Players = {},
                                  .HaveBonus = TakeBonusTurn(hasLaidLast),
                                  .RoundWon = summary.IsWonByPlayer(),
                                  .PointsToWinAmount = WinPoints,
                                  .RoundNumber = Match().roundNumber,
                                  .WaitingTime = dataService->RemoteConfig().RoundSummaryFlowBonusDuration};
    // A copy, because the partition puts the player first for the window while the seats of the
    // match have to keep their order.
    std::vector<SimplePlayerInfo> players = Match().players;
    const auto isMe = [this](const SimplePlayerInfo& player) { return Match().IsMyPlayer(player.index); };
    std::ranges::stable_partition(players, isMe);
    for (const SimplePlayerInfo& player : players) {
        // The portraits are fetched one after another, so three opponents whose pictures do not
        // come hold the window back for about 3 * 3 = 9 seconds.
        const Ref<Picture> portrait = co_await FindPortrait(player);
        config.Players.push_back(
            {.username = isMe(player) ? dataService->Player().firstName : player.FirstName(),
             .roundValue = player.roundPoints,
             .totalValue = player.statisticsPoints,
             .icon = portrait,
             .vip = isMe(player) ? dataService->User().vip : player.vip});
    }
    Services::Get<WindowService>()->ShowRoundResultView(config, result);
    // OnRoundEnd waits on needOfflineRoundAwait together with GoWatchAdForReward, so it is raised
    // before this routine waits for the answer.
    networkService->needToAwaitRoundStart = networkService->needOfflineRoundAwait = true;
    // Without the bonus the ordinary ad takes its turn; with it, that ad is skipped.
    if (!co_await result) co_return ShowInterstitial();

    summary.SetGoWatchAdForReward(false);
    networkService->needOfflineRoundAwait = false;
    networkService->ReturnToMissedGameAfterAd();
    DialogManager::Instance->HideLoading();
    Services::Get<ILoadingCoverService>()->Hide(0);
}

// There is one in the first round, which has to be won in a long match, and then in rounds that the player
// wins, but never twice in a row.
bool Level::TakeBonusTurn(bool isWon) {
    const PW2591_ShowRoundSummaryCondition summary(Match());
    const bool isLong = WinPoints >= dataService->RemoteConfig().RoundSummaryFlowWinPointsEdge;
    // With an edge of 100, a match to 150 gives the first bonus only for a won round, and a match
    // to 50 gives it even for a lost one.
    const bool isFirst = Match().roundNumber == 1 && (isWon || !isLong);
    const bool haveBonus = isFirst || (isWon && summary.AnotherOneRound());
    // The flag is set anew by this call, so it must be made once for a summary. If rounds 1 to 3
    // are won, round 1 has the bonus, 2 has none and 3 has it again.
    summary.SetAnotherOneRound(!haveBonus);
    return haveBonus;
}

// Takes the player by value, since a reference could dangle while the coroutine is suspended.
RoutineOf<Ref<Picture>> Level::FindPortrait(SimplePlayerInfo player) {
    const Ref<AvatarInfo> avatars = AvatarInfo::I;
    if (Match().IsMyPlayer(player.index)) co_return avatars->GetUserAvatar();
    const AsyncResult<Ref<Picture>> portrait;
    avatars->ResolveAvatar(player.Id, player.avatarId, player.avatarUrl,
                           {this, [=](Ref<Picture> found) { portrait.Complete(found); }});
    const double end = Clock::Time() + secondsForPortrait;
    // Ends on whichever comes first, an answer or the time limit. The callback holds its own copy
    // of the result, so a late answer still has something to complete.
    co_await Until([=] { return !portrait.IsPending() || Clock::Time() > end; });
    co_return portrait.IsDone() ? portrait.Value() : avatars->GetDefaultAvatar();
}

void Level::ShowInterstitial() {
    // Offline, OnRoundEnd names the winner of the match only after this, so the player's own
    // points are checked as well.
    if (Match().gameWinnerId.empty() && Match().MyPlayerInfo().statisticsPoints < WinPoints) {
        interstitialService->TryToShowInterstitialBetweenRounds();
    }
}
