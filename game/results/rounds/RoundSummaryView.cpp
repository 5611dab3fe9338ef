/*
 * Shows how a round has ended and, where there is a bonus, lets the player spin for it against the
 * clock and watch a video to get it. OnCreate fills the window and starts two routines that share
 * gameResult: StartBonusTimer cancels it when the time is up, and Proceed starts the spin game and
 * waits for the points. SucceedReward and FailedReward then settle rewardResult and put the button
 * for the next round in the place of the one for the bonus. The window closes by that button or by
 * events of the match.
 */
#include "game/results/rounds/RoundSummaryView.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/data/IDataService.h"
#include "game/net/NetworkService.h"
#include "game/results/rounds/InterRoundSpinGame.h"
#include "game/results/rounds/RoundSummarySeat.h"
#include "game/services/Constants.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>
#include <array>

namespace {

using Ui = Constants::ResourcesUi;

struct Words {
    std::string_view header;
    std::string_view message;
};
constexpr Words lost = {"round_lost", "try_again"};
constexpr Words won = {"you_won_the_round", "menu_dialog_deeplink_bonus_header"};

constexpr std::string_view largeSeat = "results/RoundSummarySeat";
constexpr std::string_view smallSeat = "results/SmallRoundSummarySeat";

// What differs between the summaries.
struct Summary {
    std::string_view view;
    // Refers to one of the two constants above, which last as long as the program.
    const Words& words;
    std::string_view seat;
    std::size_t players;
    // Stays 0 for views without a bonus, where SucceedReward has no part.
    float secondsUntilCount = 0; // of the bonus
};
constexpr std::array summaries = {
    Summary{Ui::RoundSummaryLose2BonusView, lost, largeSeat, 2, 0.5f},
    Summary{Ui::RoundSummaryWin2BonusView, won, largeSeat, 2, 0.5f},
    Summary{Ui::RoundSummaryLose4BonusView, lost, smallSeat, 4, 0.5f},
    Summary{Ui::RoundSummaryWin4BonusView, won, smallSeat, 4, 1},
    Summary{Ui::RoundSummaryLose2View, lost, largeSeat, 2},
    Summary{Ui::RoundSummaryWin2View, won, largeSeat, 2},
    Summary{Ui::RoundSummaryLose4View, lost, largeSeat, 4},
    Summary{Ui::RoundSummaryWin4View, won, largeSeat, 4},
};

// A view with an unknown name gets the first entry, the lost round for two with a bonus, instead
// of an error.
const Summary& SummaryOf(std::string_view view) {
    const auto found = std::ranges::find(summaries, view, &Summary::view);
    return found == summaries.end() ? summaries.front() : *found;
}

constexpr float Duration = 0.5f;
constexpr float secondsUntilAd = 1;
constexpr float hiddenButtonHeight = -200; // below the edge of their area

void Pulse(SceneObject& button) {
    constexpr float delay = 1, seconds = 3, swings = 2;
    Tween::PunchScale(button, glm::vec3(0.03f), seconds, swings).After(delay).Repeat(Tween::endless);
}

}

void RoundSummaryView::Fields(FieldList& f) {
    Window::Fields(f);
    f("header", header);
    f("message", message);
    f("txtRoundSome", txtRoundSome);
    f("txtYouNeedSomePointsToWin", txtYouNeedSomePointsToWin);
    f("row", row);
    f("left", left);
    f("right", right);
    f("panelVs", panelVs);
    f("spinGame", spinGame);
    f("txtVs", txtVs);
    f("emblem", emblem);
    f("buttons", buttons);
    f("bttnGetBonusPoints", bttnGetBonusPoints);
    f("bttnNextRound", bttnNextRound);
    f.Action("OnGetBonusPointsHandler", &RoundSummaryView::OnGetBonusPointsHandler);
    f.Action("OnNextRoundHandler", &RoundSummaryView::OnNextRoundHandler);
}

void RoundSummaryView::OnCreate(const Bundle& bundle) {
    const auto config = bundle.Get<RoundSummaryViewConfig>("config");
    const Summary& summary = SummaryOf(bundle.Get<std::string_view>("view"));
    haveBonus = config.HaveBonus;
    secondsUntilCount = summary.secondsUntilCount;

    const LocalizationService& texts = *LocalizationService::I;
    header->text = texts.GetString(summary.words.header);
    message->text = texts.GetString(summary.words.message);
    txtRoundSome->text = texts.GetString("round_some", config.RoundNumber);
    txtYouNeedSomePointsToWin->text =
        texts.GetString("you_need_some_points_to_win", config.PointsToWinAmount);
    ShowPlayers(config.Players, summary.seat, summary.players);
    // The two buttons never show together: without a bonus the player can go on at once, with one
    // he has to wait for SwitchGetResultToNextRound.
    bttnGetBonusPoints->SetActive(haveBonus);
    bttnNextRound->SetActive(!haveBonus);

    networkService = Services::Get<NetworkService>();
    networkService->OnMatchEnd.Add(this, &RoundSummaryView::OnMatchEndHandler);
    networkService->OnGameOver.Add(this, &RoundSummaryView::Close);
    // The server waits only for so long. That it goes on is told by the next round, or later by its table.
    networkService->OnRoundStart.Add(this, &RoundSummaryView::Close);
    networkService->OnAwaitedTableInfo.Add(this, &RoundSummaryView::OnNewTableHandler);
    SoundManager::PlayOneShot(SoundEffectType::NotificationDialog);
    // The events above matter to both kinds of summary; the rest needs rewardResult, which is read
    // from the bundle only when there is a bonus.
    if (!haveBonus) return;
    rewardResult = bundle.Get<AsyncResult<bool>>("rewardResult");
    Pulse(*bttnGetBonusPoints);
    // Both routines get the same result, so whichever side settles it ends the wait of the other.
    Start(StartBonusTimer(gameResult, config.WaitingTime));
    Start(Proceed(gameResult));
}

// There may be more of them than the view has seats.
void RoundSummaryView::ShowPlayers(const std::vector<RoundSummaryViewConfig::Player>& players,
                                   std::string_view seat, std::size_t seats) {
    const bool isForTwo = seats == 2;
    // Only four players without a bonus have no middle, and they all stand in the one row.
    // Otherwise the first half goes to the left: of four seats, 0 and 1 left, 2 and 3 right.
    const bool hasMiddle = isForTwo || haveBonus;
    for (std::size_t i = 0; i < std::min(seats, players.size()); ++i) {
        const Ref<SceneObject> side = i < seats / 2 ? left : right;
        const Ref<RoundSummarySeat> shown =
            Template::Load(seat)->Create(hasMiddle ? side : row).Get<RoundSummarySeat>();
        shown->Show(players[i], i == 0);
        // The first player in the config is taken for the one at this device. The timer and the
        // bonus use mySeat without asking whether it is set, so a summary with a bonus needs at
        // least one player.
        if (i == 0) mySeat = shown;
    }
    for (const Ref<SceneObject>& side : {left, right}) side->SetActive(hasMiddle);
    spinGame->Object().SetActive(haveBonus);
    panelVs->SetActive(isForTwo && !haveBonus);
    txtVs->SetActive(isForTwo);
    emblem->SetActive(!isForTwo);
}

// --- The bonus

Routine RoundSummaryView::StartBonusTimer(AsyncResult<int> result, int startValue) {
    const auto seconds = static_cast<float>(startValue);
    // The ring shows the part that is left: of 10 seconds, 0.6 after 4 of them. A start value of 0
    // skips the loop, so nothing is divided by it, and the result is cancelled right away.
    for (float left = seconds; left > 0 && result.IsPending(); left -= Clock::Delta()) {
        mySeat->ShowTime(left / seconds);
        co_await NextFrame();
    }
    // Also reached when the pointer was stopped in time; only when the time has run out is there
    // still something to cancel.
    result.Cancel();
    mySeat->HideTime();
}

Routine RoundSummaryView::Proceed(AsyncResult<int> result) {
    // Not awaited itself, as the points come through the result, which the timer may cancel
    // meanwhile.
    Start(spinGame->StartGame(result));
    const int points = co_await result;
    // Only a cancelled result ends here. A pointer that rests on 0 goes on to the video as well.
    if (result.IsCancelled()) co_return FailedReward();
    co_await Seconds(secondsUntilAd);
    // Without ads there is no bonus, but the player still gets his button for the next round.
    if (!AdManagerBase::I) co_return FailedReward();
    AdManagerBase::I->ShowRewardedVideo(std::string(Constants::AdPlacement::Rewarded::RoundSummary),
                                        {this, [=, this] { Start(SucceedReward(points)); }},
                                        {this, &RoundSummaryView::FailedReward},
                                        RewardAdSourceType::RoundSummary);
}

Routine RoundSummaryView::SucceedReward(int points) {
    SoundManager::PlayOneShot(SoundEffectType::MiniGameWin);
    // The next round may have closed the window while the video ran. The sound is played all the
    // same, but the seat and the buttons are then left alone.
    if (!IsShown()) co_return;
    additionalPoints = points;
    // Settled before the stars fly, so whoever waits for it doesn't wait for the show.
    rewardResult.Complete(true);
    co_await Seconds(secondsUntilCount);
    mySeat->AddPoints(points);
    co_await SwitchGetResultToNextRound();
}

// Three ways lead here: the time ran out, there is no ad manager, or the video brought no reward.
void RoundSummaryView::FailedReward() {
    SoundManager::PlayOneShot(SoundEffectType::MiniGameLose);
    if (!IsShown()) return;
    rewardResult.Complete(false);
    Start(SwitchGetResultToNextRound());
}

// One takes the place of the other.
Routine RoundSummaryView::SwitchGetResultToNextRound() {
    GroupOpacity& taps = GroupOpacity::Of(*buttons);
    // Holds for both buttons until the exchange is over, so none can be tapped on its way.
    taps.isInteractive = false;
    co_await Tween::MoveY(*bttnGetBonusPoints, hiddenButtonHeight, Duration);
    bttnGetBonusPoints->SetActive(false);
    // The place of rest is read before the button is put below the edge, and it is switched on
    // only after that, or it would flash up at its place before sliding in.
    const float height = bttnNextRound->Position().y;
    bttnNextRound->SetPosition({0, hiddenButtonHeight, 0});
    bttnNextRound->SetActive(true);
    co_await Tween::MoveY(*bttnNextRound, height, Duration);
    taps.isInteractive = true;
    Pulse(*bttnNextRound);
}

// --- Buttons and events

void RoundSummaryView::OnGetBonusPointsHandler() {
    // Only stops the pointer. The points and the video follow in Proceed, once the spin game has
    // completed gameResult.
    spinGame->FinishGame();
}

// The server hears of the bonus before it goes on with the match.
void RoundSummaryView::OnNextRoundHandler() {
    // A match without a server needs nothing here, as the spin game has already written the points
    // into its record.
    if (haveBonus && Services::Get<IDataService>()->Match().IsNetworkGame) {
        networkService->roundBonus = additionalPoints;
    }
    Close();
}
