#include "server/GameTable.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "game/net/messages/NetworkCodes.h"
#include "server/HonestBot.h"
#include "server/PlayerResults.h"
#include "server/TableMessages.h"
#include "server/TableRules.h"

#include <algorithm>

namespace {

// Seconds of real time.
constexpr double gatherLimit = 30;
constexpr double readyLimit = 60; // a slow phone loads the table and lets the wager fly
constexpr double nextRoundLimit = 15;
constexpr double lateMove = 3;       // the move of the last second is still on its way
constexpr double drawSeconds = 1;    // that each tile from the boneyard takes
constexpr double continueLimit = 30; // where others wait
constexpr double advertLimit = 600;  // who plays alone may watch what he likes
constexpr double rematchLimit = 60;
constexpr double waitForLine = 10;   // of who has closed his game
constexpr double waitForWindows = 2; // until the games of all show that there is another match
constexpr float shortestThought = 1;
constexpr float longestThought = 2.5f;
constexpr int passSeconds = 4;

constexpr int missesToLeave = 2; // one after the other

const GameplayConstants constants;

Json WithCode(int code, const std::string& roomId) {
    return Json::Object().Add("code", code).Add("roomId", roomId);
}

}

GameTable::GameTable(TableState newState, ServerStore& store, Accounts& accounts)
    : room(*GameRoom::Find(newState.templateId)),
      store(store),
      accounts(accounts),
      state(std::move(newState)),
      lines(state.seats.size()),
      leftAt(state.seats.size(), Clock::RealTime()) {
    match.SetValues(state.match);
}

void GameTable::Open() {
    OpenMatch(TablePhase::Gathering);
    Start(RunPhases());
}

void GameTable::GoOnAfterRestart() {
    Start(RunPhases());
}

// --- The phases

Routine GameTable::RunPhases() {
    while (state.phase != TablePhase::Closed) {
        switch (state.phase) {
        case TablePhase::Gathering: co_await Gather(); break;
        case TablePhase::Opening: co_await AwaitReady(); break;
        case TablePhase::Turn: co_await AwaitMove(); break;
        case TablePhase::BotTurn: co_await PlayForCurrent(); break;
        case TablePhase::Watching: co_await LetWatch(); break;
        case TablePhase::Summary: co_await AwaitContinue(); break;
        case TablePhase::Over: co_await AwaitRematch(); break;
        case TablePhase::Closed: break;
        }
    }
    const auto isThere = [](const Ref<GuestLine>& line) { return static_cast<bool>(line); };
    co_await Until([=, this] { return std::ranges::none_of(lines, isThere); });
    OnClosed.Raise(*this);
}

Routine GameTable::AwaitAnswers(double limit) {
    const TablePhase phase = state.phase;
    const double end = Clock::RealTime() + limit;
    co_await Until(
        [this, phase, end] { return state.phase != phase || HaveAllAnswered() || Clock::RealTime() >= end; });
}

Routine GameTable::Gather() {
    co_await AwaitAnswers(gatherLimit);
    if (state.phase != TablePhase::Gathering) co_return;
    GoOnWithoutLate();
    if (state.phase != TablePhase::Gathering) co_return;
    Enter(TablePhase::Opening);
    StartMatch();
}

Routine GameTable::AwaitReady() {
    co_await AwaitAnswers(state.hasBegun ? nextRoundLimit : readyLimit);
    if (state.phase != TablePhase::Opening) co_return;
    if (!state.hasBegun) GoOnWithoutLate();
    if (state.phase != TablePhase::Opening) co_return;
    state.hasBegun = true;
    match.isMatchFullyStarted = true;
    StartTurn();
}

Routine GameTable::AwaitMove() {
    turnStart = Clock::RealTime();
    turnEnd = turnStart + match.timer + lateMove;
    co_await Until([this] { return state.phase != TablePhase::Turn || Clock::RealTime() >= turnEnd; });
    if (state.phase == TablePhase::Turn) MissTurn();
}

Routine GameTable::PlayForCurrent() {
    turnStart = Clock::RealTime();
    co_await RealSeconds(Random::Range(shortestThought, longestThought));
    while (state.phase == TablePhase::BotTurn && !match.CanPlay() && !match.IsBoneyardEmpty()) {
        Draw(match.boneyard[Random::Range(0, static_cast<int>(match.boneyard.size()))]);
        co_await RealSeconds(drawSeconds);
    }
    if (state.phase != TablePhase::BotTurn) co_return;
    const int seat = match.currentPlayerIndex;
    const auto move = HonestBot::ChooseMove(match);
    move ? Lay(*move) : Pass();
    // To a player who was late and may be back, as nobody is told of his own moves. He sees no summary of a
    // round that has ended with this one, so none is waited for.
    SendTable(seat);
    if (state.isRoundOver && lines[seat]) state.seats[seat].hasAnswered = true;
}

Routine GameTable::LetWatch() {
    co_await RealSeconds(state.watchSeconds);
    if (state.phase != TablePhase::Watching) co_return;
    if (!match.gameWinnerId.empty()) {
        EndMatch();
    } else if (state.isRoundOver) {
        state.phase = TablePhase::Summary; // who has seen enough by now is not asked again
        Save();
    } else {
        match.SetNextPlayerIndex();
        StartTurn();
    }
}

Routine GameTable::AwaitContinue() {
    co_await AwaitAnswers(IsAwaited() ? continueLimit : advertLimit);
    if (state.phase != TablePhase::Summary) co_return;
    // With the bonus of the summary several may have reached the goal.
    const SimplePlayerInfo& best =
        *std::ranges::max_element(match.players, {}, &SimplePlayerInfo::statisticsPoints);
    if (best.statisticsPoints < match.pointsToWinAmount) co_return OpenRound();
    match.gameWinnerId = best.Id;
    EndMatch();
}

Routine GameTable::AwaitRematch() {
    co_await AwaitAnswers(rematchLimit);
    if (state.phase != TablePhase::Over) co_return;
    if (isMaintenance) {
        SendToAll(Json::Object().Add("isMaintenance", true));
        co_return Close();
    }
    const auto reluctant = std::ranges::find_if(
        state.seats, [](const TableSeat& seat) { return seat.isPlayer && !seat.hasAnswered; });
    if (reluctant != state.seats.end()) {
        RefuseRematch(static_cast<int>(reluctant - state.seats.begin()));
        co_return Close();
    }
    co_await RealSeconds(waitForWindows);
    if (state.phase != TablePhase::Over || !HaveAllAnswered()) co_return;
    for (const SimplePlayerInfo& player : match.players) { // who may have spent his chips since he agreed
        if (IsPlayer(player.index) && accounts.Find(player.Id)->chips < room.wager) {
            SendToAll(TableMessages::RematchRejected(player));
            co_return Close();
        }
    }
    OpenMatch(TablePhase::Opening);
    StartMatch();
}

void GameTable::Enter(TablePhase phase) {
    state.phase = phase;
    for (TableSeat& seat : state.seats) seat.hasAnswered = false;
    Save();
}

void GameTable::OpenMatch(TablePhase phase) {
    const auto together = store.ChangeTogether();
    state.hasBegun = false;
    for (TableSeat& seat : state.seats) seat.hasSeenHand = false;
    Deal(true);
    Enter(phase);
    ChangeAccounts([this](PlayerAccount& account, SimplePlayerInfo& player) {
        account.roomId = state.roomId;
        account.Credit("dominoChips", -Stake());
        player.SetDominoChips(static_cast<std::uint64_t>(account.chips));
    });
}

void GameTable::StartMatch() {
    for (const SimplePlayerInfo& player : match.players) ShowHand(player.index);
}

void GameTable::OpenRound() {
    Deal(false);
    Enter(TablePhase::Opening);
    SendToAll(TableMessages::WithTable("roundStart", match));
}

void GameTable::StartTurn() {
    match.nowTurnBy = match.CurrentPlayerInfo().Id;
    Enter(IsPlayer(match.currentPlayerIndex) ? TablePhase::Turn : TablePhase::BotTurn);
    SendToAll(Json::Object().Add("event", "turnStart").Add("_id", match.nowTurnBy));
}

void GameTable::MissTurn() {
    const int seat = match.currentPlayerIndex;
    if (++state.seats[seat].missedTurns < missesToLeave) {
        Enter(TablePhase::BotTurn);
        Send(seat, Json::Object().Add("event", "youMissed"));
    } else {
        Send(seat, WithCode(NetworkCodes::Error::oversleptTwoTurns, state.roomId));
        Leave(match.players[seat].Id);
    }
}

void GameTable::EndMatch() {
    {
        const auto together = store.ChangeTogether();
        PayOut();
        Enter(TablePhase::Over);
    }
    SendToAll(TableMessages::MatchEnd(match));
}

void GameTable::PayOut() {
    ChangeAccounts([this](PlayerAccount& account, SimplePlayerInfo& player) {
        const int bonus = Settle(account);
        accounts.OnSettled.Raise(account);
        player.SetDominoChips(static_cast<std::uint64_t>(account.chips));
        if (bonus > 0) Send(player.index, TableMessages::BonusCollected(bonus));
    });
    for (SimplePlayerInfo& player : match.players) {
        if (!IsPlayer(player.index) && player.Id == match.gameWinnerId)
            player.SetDominoChips(player.DominoChips() + static_cast<std::uint64_t>(Prize()));
    }
}

// Once the match is decided. Tells what the bonus of the day has added.
int GameTable::Settle(PlayerAccount& account) const {
    const bool hasWon = account.id == match.gameWinnerId;
    hasWon ? PlayerResults::CountWin(account, Prize()) : PlayerResults::CountLoss(account, Stake());
    if (hasWon) PlayerResults::CountForRing(account, room);
    account.roomId.clear();
    PlayerResults::GiveExperience(account, hasWon);
    return PlayerResults::GiveDayBonus(account, Prize(), hasWon);
}

// The others get their wagers back. The leaver needs not be told.
void GameTable::CancelMatch(int leaver) {
    const auto together = store.ChangeTogether();
    SettleLeaver(leaver);
    state.seats[leaver].isPlayer = false;
    ChangeAccounts([this](PlayerAccount& account, SimplePlayerInfo&) {
        account.roomId.clear();
        account.Credit("dominoChips", room.wager);
        accounts.OnSettled.Raise(account);
    });
    SendToOthers(leaver, WithCode(NetworkCodes::Error::opponentLeftRoomTooEarly, state.roomId));
    Close();
}

// No bot plays the next match for him. The others may still come to hear how this one has ended.
void GameTable::LeaveResults(int leaver) {
    state.seats[leaver].isPlayer = false;
    RefuseRematch(leaver);
    for (TableSeat& seat : state.seats) seat.hasAnswered = false;
    PlayerCount() == 0 ? Close() : Save();
}

// Who never asked for another match is not refused one: the others go, that is all.
void GameTable::RefuseRematch(int reluctant) {
    for (const SimplePlayerInfo& player : match.players) {
        const int seat = player.index;
        const SimplePlayerInfo& other = match.players[seat == reluctant ? NextSeat(seat) : reluctant];
        const bool hasAsked = state.seats[seat].hasAnswered;
        Send(seat, hasAsked ? TableMessages::RematchRejected(other) : TableMessages::PlayerLeft(other));
    }
}

bool GameTable::HasFreeSeat() const {
    return std::ranges::any_of(match.players, [this](const SimplePlayerInfo& player) {
        return !IsPlayer(player.index) && !player.isRobot;
    });
}

void GameTable::Close() {
    state.phase = TablePhase::Closed;
    store.tables.Remove(Key());
}

void GameTable::Leave(std::string_view id) {
    const int seat = SeatOf(id);
    if (IsOver()) return LeaveResults(seat);
    if (!state.hasBegun) return CancelMatch(seat);

    const auto together = store.ChangeTogether();
    LoseSeat(seat);
    if (PlayerCount() == 0) return Close();
    if (state.phase == TablePhase::Turn && match.currentPlayerIndex == seat)
        state.phase = TablePhase::BotTurn;
    Save();
}

// A bot sits down for each of them.
void GameTable::GoOnWithoutLate() {
    if (HaveAllAnswered()) return;
    const auto together = store.ChangeTogether();
    for (const SimplePlayerInfo& player : match.players) {
        if (!Awaits(player.index)) continue;
        Send(player.index, WithCode(NetworkCodes::Error::roomNotFound, state.roomId));
        LoseSeat(player.index);
    }
    PlayerCount() == 0 ? Close() : Save();
}

void GameTable::LoseSeat(int seat) {
    SimplePlayerInfo& player = match.players[seat];
    SettleLeaver(seat);
    state.seats[seat].isPlayer = false;
    player.isDisconnected = true;
    // Before he is a bot, whose going nobody sees. Who has never come is not missed.
    if (state.phase != TablePhase::Gathering) SendToOthers(seat, TableMessages::PlayerLeft(player));
    player.isRobot = true;
}

void GameTable::SettleLeaver(int seat) {
    PlayerAccount& account = *accounts.Find(match.players[seat].Id);
    account.roomId.clear();
    if (!match.gameWinnerId.empty()) {
        Settle(account); // he only does not watch the end
    } else if (!state.hasBegun && !state.seats[seat].hasSeenHand) {
        account.Credit("dominoChips", Stake());
    } else {
        PlayerResults::CountForfeit(account);
        PlayerResults::RefundLeaver(account, Stake());
    }
    accounts.Save(account);
    accounts.OnSettled.Raise(account);
}

// --- What happens to the tiles

void GameTable::Deal(bool isNewMatch) {
    state.isRoundOver = false;
    for (TableSeat& seat : state.seats) seat.hasHadBonus = false;
    match.isMatchFullyStarted = false;
    match.table.Reset();
    match.BeginRound(isNewMatch);
    match.GenerateRandomBonesForPlayers(constants);
    match.currentPlayerIndex = TableRules::OpeningSeat(match);
    match.nowTurnBy = match.CurrentPlayerInfo().Id;
    match.roundWinnerId.clear();
    match.gameWinnerId.clear();
}

void GameTable::Lay(const TableBoneDescription& placement) {
    const auto together = store.ChangeTogether();
    const TurnDescription move = match.AddTurn(placement, match.pointsToWinAmount, constants);
    match.ProcessTurn(move);
    match.table.RestructureTrain();
    state.isRoundOver = move.isLastTurn;
    state.watchSeconds = move.timer;
    Enter(TablePhase::Watching);
    if (state.isRoundOver) {
        ChangeAccounts([](PlayerAccount& account, SimplePlayerInfo&) { PlayerResults::CountRound(account); });
    }
    SendToOthers(move.index, TableMessages::Turn(move, match));
}

void GameTable::Draw(Bone bone) {
    match.CurrentPlayerInfo().AddBone(bone);
    match.RemoveFromBoneyard(bone);
    turnEnd += drawSeconds;
    Save();
    SendToOthers(match.currentPlayerIndex,
                 Json::Object().Add("event", "boneyardPick").Add("bone", Json::From(bone)));
}

void GameTable::Pass() {
    state.watchSeconds = passSeconds;
    Enter(TablePhase::Watching);
    SendToOthers(match.currentPlayerIndex, Json::Object().Add("event", "pass"));
}

// --- The seats

bool GameTable::HasPlayer(std::string_view id) const {
    const int seat = SeatOf(id);
    return seat >= 0 && IsPlayer(seat) && state.phase != TablePhase::Closed;
}

std::vector<std::string> GameTable::PlayerIds() const {
    std::vector<std::string> ids;
    for (const SimplePlayerInfo& player : match.players) ids.push_back(player.Id);
    return ids;
}

// A player sees their stakes fly, so they come with what they had before.
std::vector<Json> GameTable::Opponents(std::string_view id) const {
    std::vector<Json> opponents;
    for (SimplePlayerInfo player : match.players) {
        player.Clear();
        player.SetDominoChips(player.DominoChips() + static_cast<std::uint64_t>(room.wager));
        if (player.Id != id) opponents.push_back(Json::From(player));
    }
    return opponents;
}

int GameTable::SeatOf(std::string_view id) const {
    const auto player = std::ranges::find(match.players, id, &SimplePlayerInfo::Id);
    return player == match.players.end() ? -1 : player->index;
}

int GameTable::NextSeat(int seat) const {
    return (seat + 1) % static_cast<int>(match.players.size());
}

int GameTable::PlayerCount() const {
    return static_cast<int>(std::ranges::count(state.seats, true, &TableSeat::isPlayer));
}

// Nobody waits for long for a game that was closed: its player keeps his seat, and misses his turns. After a
// match that would be a yes to another one.
bool GameTable::Awaits(int seat) const {
    if (!IsPlayer(seat) || state.seats[seat].hasAnswered) return false;
    const bool canGoOn = state.phase == TablePhase::Opening || state.phase == TablePhase::Summary;
    return !canGoOn || !IsAwaited() || lines[seat] || Clock::RealTime() < leftAt[seat] + waitForLine;
}

bool GameTable::HaveAllAnswered() const {
    return std::ranges::none_of(match.players,
                                [this](const SimplePlayerInfo& player) { return Awaits(player.index); });
}

template<class Change>
void GameTable::ChangeAccounts(Change change) {
    const auto together = store.ChangeTogether();
    for (SimplePlayerInfo& player : match.players) {
        if (!IsPlayer(player.index)) continue;
        PlayerAccount& account = *accounts.Find(player.Id);
        change(account, player);
        accounts.Save(account);
    }
    Save();
}

// From now on he loses his stake if he leaves.
void GameTable::ShowHand(int seat) {
    if (!lines[seat] || !IsPlayer(seat)) return;
    state.seats[seat].hasSeenHand = true;
    Save();
    Send(seat, TableMessages::MatchStart(match, state.roomId));
}

void GameTable::Send(int seat, const Json& message) const {
    if (lines[seat] && IsPlayer(seat)) lines[seat]->Send(message);
}

void GameTable::SendToOthers(int seat, const Json& message) const {
    for (const SimplePlayerInfo& player : match.players) {
        if (player.index != seat) Send(player.index, message);
    }
}

// While nobody is to move, the table names another player than the one who asks, or his game would let him
// move. For whom the server is about to move, it comes after that. Before the match nobody is to see his hand
// and then leave for nothing.
void GameTable::SendTable(int seat) const {
    if (state.phase == TablePhase::Gathering) return;
    if (state.phase == TablePhase::BotTurn && match.currentPlayerIndex == seat) return;
    MatchData table = match;
    if (state.phase == TablePhase::Turn || state.phase == TablePhase::BotTurn) {
        table.countdownSecondsPassed = static_cast<int>(Clock::RealTime() - turnStart);
    } else if (table.currentPlayerIndex == seat) {
        table.SetNextPlayerIndex();
        table.nowTurnBy = table.CurrentPlayerInfo().Id;
    }
    Send(seat, TableMessages::ShortTable(table));
}

void GameTable::Save() {
    state.match = match;
    store.tables.Set(Key(), Json::Write(state));
}
