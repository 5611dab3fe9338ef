/*
 * Follows one player through search, start, rounds and end of a match, and tells each stage to
 * AnalyticsManager. The stages share the member match, which UpdateMatchData fills from the room
 * and the table, and the start times and round count, which later events are measured by.
 * OnMatchmakingOpen and OnMatchStart therefore have to come before the calls that end what they
 * began. Numbers that must outlive the program, such as the matches started, are kept in the
 * preferences.
 */
#include "game/analytics/AnalyticsHelper.h"

#include "engine/scene/Clock.h"
#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

#include <array>
#include <utility>

namespace {

constexpr std::string_view currentMatchStartedKey = "CurrentMatchStarted";
constexpr std::string_view tenMatchCompletedKey = "TenMatchCompleted";
constexpr int fewMatches = 10;

// Each is told once, and kept under its key from then on.
struct Milestone {
    int matches;
    std::string_view key;
};
constexpr std::array milestones = {Milestone{10, "TenMatchStarted"}, Milestone{15, "FifteenMatchStarted"},
                                   Milestone{20, "TwentyMatchStarted"}};

IDataService& Data() {
    return *Services::Get<IDataService>();
}

}

void AnalyticsHelper::Init() {
    // Without a network service rounds are not heard of, and a match is told with the one round it
    // began with.
    if (const Ref<NetworkService> network = Services::Get<NetworkService>())
        network->OnRoundStart.Add(this, &AnalyticsHelper::OnRoundStartHandler);
}

// --- What match it is

void AnalyticsHelper::UpdateMatchData(bool isOffline, bool isWithBot) {
    const RoomData& room = Data().Room();
    if (isOffline) {
        match.kind = MatchKind::OfflineTwo;
        match.scene = SceneType::ZozudoRuvizi;
        match.opponent = OpponentType::OfflineBot;
        return;
    }
    // Two is the one number taken for a table of two; any other smallest number of players counts
    // as four.
    match.kind = room.PlayersMin() == 2 ? MatchKind::OnlineTwo : MatchKind::OnlineFour;
    match.scene = room.SceneType;
    // A bot outweighs a challenge: a friend's table with a bot at it is told as OnlineBot.
    match.opponent = isWithBot     ? OpponentType::OnlineBot
                     : isChallenge ? OpponentType::FriendPlayer
                                   : OpponentType::RandomPlayer;
}

// In the rooms of Draw and Block the bots play as if they were people.
void AnalyticsHelper::UpdateMatchData() {
    const MatchData& present = Data().Match();
    // Fewer people than seats means a bot is playing: with 4 seats and 3 people it is told as one
    // with a bot.
    UpdateMatchData(!present.IsNetworkGame, present.RealPlayerCount() < present.players.size());
    const OfflineRoomData& room = Data().OfflineRoom();
    // Replaces the kind alone. Scene and opponent stay as they were worked out above.
    if (room.DominoType() != DominoMatchType::AllFive && !room.IsRobot)
        match.kind = present.players.size() > 2 ? MatchKind::OnlineFour : MatchKind::OnlineTwo;
}

// --- Matchmaking

void AnalyticsHelper::OnMatchmakingOpen(bool isOffline) {
    matchmakingTime = Clock::RealTime();
    isChallenge = Data().Match().IsChallenge;
    UpdateMatchData(isOffline, false);
    isSearchCounted = !isOffline && !Data().Match().isTutorial;
    if (isSearchCounted) AnalyticsManager::MatchmakingOpenEvent(match.scene);
}

void AnalyticsHelper::OnMatchmakingEnd(ResultType result) {
    // The flag is taken and cleared in one step, so a second end of the same search tells nothing.
    if (std::exchange(isSearchCounted, false))
        AnalyticsManager::MatchmakingEndEvent(result, Clock::RealTime() - matchmakingTime);
}

// --- The match

void AnalyticsHelper::OnMatchStart() {
    UpdateMatchData();
    roundCount = 1;
    matchStartTime = Clock::RealTime();
    if (!Data().Match().isTutorial) CountStart();
    if (IsFirstInZezedaRirav()) AnalyticsManager::ZezedaRiravFirstMatchStartEvent();
}

void AnalyticsHelper::CountStart() {
    // A copy, so that the room's scene goes into this event while match keeps its own for the
    // milestones and for IsFirstInZezedaRirav.
    CountedMatch inRoom = match;
    inRoom.scene = Data().Room().SceneType;
    AnalyticsManager::MatchStartEvent(inRoom, static_cast<int>(Data().Match().players.size()));
    currentMatchStarted = static_cast<int>(Preferences::Whole(currentMatchStartedKey)) + 1;
    Preferences::SetWhole(currentMatchStartedKey, currentMatchStarted);
    for (const Milestone& milestone : milestones) {
        if (!IsTargetCountAndHasNoKey(milestone.matches, milestone.key)) continue;
        // The key is written before the event is told, so the milestone is not repeated at the
        // next start.
        Preferences::SetText(milestone.key, "");
        AnalyticsManager::MatchesStartEvent(milestone.matches, match);
    }
}

bool AnalyticsHelper::IsTargetCountAndHasNoKey(int target, std::string_view key) const {
    // At least, and not exactly, the target: a player with 12 starts and no key is told the
    // milestone of 10 at his 13th, and the one of 15 waits until he gets there.
    return currentMatchStarted >= target && !Preferences::Has(key);
}

bool AnalyticsHelper::IsFirstInZezedaRirav() const {
    return match.scene == SceneType::ZezedaRirav && !Data().Settings().General.ZezedaRiravPlayed();
}

void AnalyticsHelper::OnRoundStartHandler() {
    // The start sets the count to 1, so the next round makes it 2 and is told. A round heard
    // before any match was started raises 0 to 1 and is passed over.
    if (++roundCount <= 1) return;
    UpdateMatchData();
    AnalyticsManager::MatchNextRoundEvent(match);
}

void AnalyticsHelper::OnMatchEnd() {
    MatchData& present = Data().Match();
    const int matchesPlayed = Data().User().gamesAmount.total + 1; // the server counts this one later
    if (IsFirstInZezedaRirav()) AnalyticsManager::ZezedaRiravFirstMatchCompleteEvent();
    // Stands before the return for the tutorial, so a tutorial match can be the one that reaches
    // ten.
    if (matchesPlayed >= fewMatches && !Preferences::Has(tenMatchCompletedKey)) {
        Preferences::SetText(tenMatchCompletedKey, "");
        AnalyticsManager::TenMatchesCompleted();
    }
    if (present.isTutorial) return;

    // An empty table is sorted out first, so that nobody asks it for the player's own place.
    const bool isWon = !present.players.empty() && present.gameWinnerId == present.MyPlayerInfo().Id;
    CountWager(isWon);
    UpdateMatchData();
    CountedMatch inRoom = match;
    inRoom.scene = Data().Room().SceneType;
    AnalyticsManager::MatchCompleteEvent(inRoom, Clock::RealTime() - matchStartTime, roundCount, isWon,
                                         static_cast<int>(present.players.size()));
    if (!Data().OfflineRoom().IsRobot) AnalyticsManager::MatchCompleteEventAdditional(matchesPlayed);
}

void AnalyticsHelper::CountWager(bool isWon) const {
    // What is told is the wager itself and not the whole pot. A room without a wager tells
    // nothing.
    const int wager = Data().Room().wager;
    if (wager <= 0) return;
    if (isWon) {
        AnalyticsManager::EarnVirtualCurrency(wager, "domino_chips", "match_win");
    } else {
        AnalyticsManager::SpendVirtualCurrency(wager, "domino_chips", "match_lose");
    }
}
