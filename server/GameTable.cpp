#include "server/GameTable.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/text/Log.h"
#include "server/HonestBot.h"
#include "server/RequestBody.h"
#include "server/TableMessages.h"
#include "server/TableRules.h"

#include <algorithm>
#include <numeric>

namespace {

// Seconds of real time.
constexpr double gatherLimit = 30;
constexpr double readyLimit = 60;    // a slow phone loads the table and lets the wager fly
constexpr double lateMove = 3;       // the move of the last second is still on its way
constexpr double drawSeconds = 1;    // that each tile from the boneyard adds to a turn
constexpr double continueLimit = 30; // where others wait
constexpr double advertLimit = 600;  // a player without others may watch what he likes
constexpr double rematchLimit = 60;
constexpr float shortestThought = 1;
constexpr float longestThought = 2.5f;
constexpr int passSeconds = 4;

constexpr int missesToLeave = 2;
constexpr int xpForWin = 100;
constexpr int xpForLoss = 25;

constexpr int oversleptTwoTurns = 113;
constexpr int opponentLeftTooEarly = 129;
constexpr int roomIsOk = 131;

const GameplayConstants constants;

Json WithCode(int code, const std::string& roomId) {
    return Json::Object().Add("code", code).Add("roomId", roomId);
}
Json Accepted() {
    return Json::Object().Add("code", 0);
}

}

GameTable::GameTable(TableState newState, ServerStore& store, Accounts& accounts)
    : room(*GameRoom::Find(newState.templateId)),
      store(store),
      accounts(accounts),
      state(std::move(newState)),
      lines(state.seats.size()) {
    match.IsNetworkGame = true;
    match.SetValues(state.match);
}

void GameTable::Open() {
    {
        const auto together = store.ChangeTogether();
        for (SimplePlayerInfo& player : match.players) {
            if (!IsPlayer(player.index)) continue;
            PlayerAccount& account = *accounts.Find(player.Id);
            account.chips -= room.wager;
            account.roomId = state.roomId;
            accounts.Save(account);
        }
        Deal(true);
        Save();
    }
    Start(Run());
}

void GameTable::GoOn() {
    Start(Run());
}

// --- What the players' games ask

struct GameTable::Operation {
    std::string_view name;
    void (GameTable::*run)(int seat, const Json& request);
};

void GameTable::Welcome(GuestLine& line) {
    const int seat = SeatOf(line.accountId);
    match.players[static_cast<std::size_t>(seat)].isDisconnected = false;
    lines[static_cast<std::size_t>(seat)] = &line;
    line.OnRequest.Add(this, &GameTable::Answer);
    const bool isPaused = state.isRoundOver;
    line.Send(Json::Object().Add("code", roomIsOk).Add("isPaused", isPaused));
}

void GameTable::Answer(GuestLine& line, const Json& request) {
    static constexpr Operation operations[] = {
        {"play", &GameTable::Play},
        {"pi", &GameTable::KeepAlive},
        {"readyToStart", &GameTable::BeReady},
        {"putBone", &GameTable::PutBone},
        {"boneyardPick", &GameTable::PickFromBoneyard},
        {"pass", &GameTable::PassTurn},
        {"sendMessage", &GameTable::Chat},
        {"continueMatch", &GameTable::Continue},
        {"gameLeave", &GameTable::LeaveForGood},
        {"closeMe", &GameTable::CloseLine},
    };
    const int seat = SeatOf(line.accountId);
    if (lines[static_cast<std::size_t>(seat)] != &line) return; // he has come anew since
    const std::string name = request["msg"].Text();
    try {
        const auto operation = std::ranges::find(operations, name, &Operation::name);
        if (operation == std::end(operations)) throw Refusal("there is no such request");
        (this->*operation->run)(seat, request);
    } catch (const Refusal& refusal) {
        Log::Warning("{}: \"{}\" of seat {} is refused: {}", Path(), name, seat, refusal.what());
        line.Reply(request, Json::Object().Add("code", refusal.code));
    }
}

void GameTable::Play(int seat, const Json& request) {
    lines[static_cast<std::size_t>(seat)]->Reply(request, Accepted());
    switch (state.phase) {
    case TablePhase::Gathering: SetAnswered(seat); break;
    case TablePhase::Opening:
        if (!state.hasBegun) {
            Send(seat, TableMessages::WithTable("matchStart", match).Add("roomId", state.roomId));
            break;
        }
        SendTable(seat);
        break;
    case TablePhase::Over:
        Send(seat, TableMessages::WithTable("matchEnd", match).Add("winnerId", match.gameWinnerId));
        break;
    default: SendTable(seat);
    }
}

void GameTable::KeepAlive(int seat, const Json& request) {
    lines[static_cast<std::size_t>(seat)]->Reply(request, Json::Object().Add("event", "pong"));
}

void GameTable::BeReady(int seat, const Json&) {
    if (state.phase == TablePhase::Opening) SetAnswered(seat);
}

void GameTable::PutBone(int seat, const Json& request) {
    GuestLine& line = *lines[static_cast<std::size_t>(seat)];
    try {
        CheckTurn(seat);
        TurnDescription move;
        if (!request.ToStrictly(move)) throw Refusal("it is no move");
        move.tableBone.Normalize();
        const std::string_view fault = TableRules::FindFault(match, move.tableBone);
        if (!fault.empty()) throw Refusal(std::string(fault));
        state.seats[static_cast<std::size_t>(seat)].missedTurns = 0;
        Lay(move.tableBone);
        line.Reply(request, Accepted());
    } catch (const Refusal& refusal) {
        Log::Warning("{}: a move of seat {} is refused: {}", Path(), seat, refusal.what());
        line.Reply(request, Accepted().Add("message", "response to putBone. This putBone ignored"));
        SendTable(seat);
    }
}

void GameTable::PickFromBoneyard(int seat, const Json& request) {
    CheckTurn(seat);
    Bone bone;
    if (!request["bone"].ToStrictly(bone)) throw Refusal("it is no tile");
    if (std::ranges::find(match.boneyard, bone) == match.boneyard.end()) {
        throw Refusal("the tile is not in the boneyard");
    }
    if (TableRules::CanPlay(match)) throw Refusal("a tile of the hand fits");
    Draw(bone);
    Save();
    lines[static_cast<std::size_t>(seat)]->Reply(request, Accepted());
}

void GameTable::PassTurn(int seat, const Json& request) {
    CheckTurn(seat);
    if (TableRules::CanPlay(match)) throw Refusal("a tile of the hand fits");
    if (!match.IsBoneyardEmpty()) throw Refusal("there are tiles to draw");
    state.seats[static_cast<std::size_t>(seat)].missedTurns = 0;
    Pass();
    lines[static_cast<std::size_t>(seat)]->Reply(request, Accepted());
}

void GameTable::Chat(int seat, const Json& request) {
    const std::string message = RequestBody(request).Text("message");
    lines[static_cast<std::size_t>(seat)]->Reply(request, Accepted());
    SendToOthers(seat, Json::Object()
                           .Add("event", "incomingMessage")
                           .Add("userId", match.players[static_cast<std::size_t>(seat)].Id)
                           .Add("message", message));
}

void GameTable::Continue(int seat, const Json& request) {
    lines[static_cast<std::size_t>(seat)]->Reply(request, Accepted());
    if (state.isRoundOver || state.phase == TablePhase::Opening) SetAnswered(seat);
}

void GameTable::LeaveForGood(int seat, const Json& request) {
    lines[static_cast<std::size_t>(seat)]->Reply(request, Accepted());
    Leave(match.players[static_cast<std::size_t>(seat)].Id);
}

void GameTable::CloseLine(int seat, const Json&) {
    lines[static_cast<std::size_t>(seat)]->Close("closeMe");
}

// --- The phases

Routine GameTable::Run() {
    while (state.phase != TablePhase::Closed) {
        switch (state.phase) {
        case TablePhase::Gathering: co_await Gather(); break;
        case TablePhase::Opening: co_await AwaitReady(); break;
        case TablePhase::Turn: co_await AwaitMove(); break;
        case TablePhase::BotTurn: co_await PlayForCurrent(); break;
        case TablePhase::Watching: co_await LetWatch(); break;
        case TablePhase::Summary: co_await AwaitContinue(); break;
        case TablePhase::Over: co_await LingerOver(); break;
        case TablePhase::Closed: break;
        }
    }
    co_await NextFrame(); // nobody is told inside the call that closed it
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
    if (!HaveAllAnswered()) co_return CloseBeforeStart();
    Enter(TablePhase::Opening);
    SendToAll(TableMessages::WithTable("matchStart", match).Add("roomId", state.roomId));
}

Routine GameTable::AwaitReady() {
    co_await AwaitAnswers(readyLimit);
    if (state.phase != TablePhase::Opening) co_return;
    if (!state.hasBegun && !HaveAllAnswered()) co_return CloseBeforeStart();
    state.hasBegun = true;
    match.isMatchFullyStarted = true;
    StartTurn(match.currentPlayerIndex);
}

Routine GameTable::AwaitMove() {
    co_await Until([this] { return state.phase != TablePhase::Turn || Clock::RealTime() >= turnEnd; });
    if (state.phase == TablePhase::Turn) MissTurn();
}

Routine GameTable::PlayForCurrent() {
    co_await RealSeconds(Random::Range(shortestThought, longestThought));
    while (!TableRules::CanPlay(match) && !match.IsBoneyardEmpty()) {
        Draw(match.boneyard[static_cast<std::size_t>(
            Random::Range(0, static_cast<int>(match.boneyard.size())))]);
        Save();
        co_await RealSeconds(drawSeconds);
    }
    const auto move = HonestBot::ChooseMove(match);
    move ? Lay(*move) : Pass();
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
        StartTurn(match.currentPlayerIndex);
    }
}

Routine GameTable::AwaitContinue() {
    co_await AwaitAnswers(PlayerCount() > 1 ? continueLimit : advertLimit);
    if (state.phase != TablePhase::Summary) co_return;
    Deal(false);
    Enter(TablePhase::Opening);
    SendToAll(TableMessages::WithTable("roundStart", match));
}

Routine GameTable::LingerOver() {
    co_await RealSeconds(rematchLimit);
    if (state.phase == TablePhase::Over) Close();
}

void GameTable::Enter(TablePhase phase) {
    state.phase = phase;
    for (TableSeat& seat : state.seats) seat.hasAnswered = false;
    Save();
}

void GameTable::Deal(bool isNewMatch) {
    state.isRoundOver = false;
    match.isNew = isNewMatch;
    match.isMatchFullyStarted = false;
    match.table.Reset();
    match.boneyard.clear();
    for (SimplePlayerInfo& player : match.players) {
        player.Clear();
        if (isNewMatch) player.statisticsPoints = 0;
    }
    match.GenerateRandomBonesForPlayers(constants);
    match.currentPlayerIndex = TableRules::OpeningSeat(match);
    match.nowTurnBy = match.CurrentPlayerInfo().Id;
    match.roundWinnerId.clear();
    match.gameWinnerId.clear();
}

void GameTable::StartTurn(int seat) {
    match.currentPlayerIndex = seat;
    match.nowTurnBy = match.CurrentPlayerInfo().Id;
    turnStart = Clock::RealTime();
    turnEnd = turnStart + match.timer + lateMove;
    Enter(IsPlayer(seat) ? TablePhase::Turn : TablePhase::BotTurn);
    SendToAll(Json::Object().Add("event", "turnStart").Add("_id", match.nowTurnBy));
}

void GameTable::MissTurn() {
    const int seat = match.currentPlayerIndex;
    TableSeat& late = state.seats[static_cast<std::size_t>(seat)];
    if (++late.missedTurns < missesToLeave) {
        Enter(TablePhase::BotTurn);
        Send(seat, Json::Object().Add("event", "youMissed"));
    } else {
        Send(seat, WithCode(oversleptTwoTurns, state.roomId));
        Leave(match.nowTurnBy);
    }
}

void GameTable::Lay(const TableBoneDescription& placement) {
    const TurnDescription move = match.AddTurn(placement, match.pointsToWinAmount, constants);
    match.ProcessTurn(move);
    match.table.RestructureTrain();
    state.isRoundOver = move.isLastTurn;
    state.watchSeconds = move.timer;
    Enter(TablePhase::Watching);
    SendToOthers(move.index, TableMessages::Turn(move, match));
}

void GameTable::Draw(const Bone& bone) {
    const Bone drawn = bone;
    match.CurrentPlayerInfo().AddBone(drawn);
    match.RemoveFromBoneyard(drawn);
    turnEnd += drawSeconds;
    SendToOthers(match.currentPlayerIndex,
                 Json::Object().Add("event", "boneyardPick").Add("bone", Json::From(drawn)));
}

void GameTable::Pass() {
    state.watchSeconds = passSeconds;
    Enter(TablePhase::Watching);
    SendToOthers(match.currentPlayerIndex, Json::Object().Add("event", "pass"));
}

void GameTable::EndMatch() {
    {
        const auto together = store.ChangeTogether();
        PayWinner();
        Enter(TablePhase::Over);
    }
    SendToAll(TableMessages::WithTable("matchEnd", match).Add("winnerId", match.gameWinnerId));
}

void GameTable::PayWinner() {
    for (SimplePlayerInfo& player : match.players) {
        PlayerAccount* account = IsPlayer(player.index) ? accounts.Find(player.Id) : nullptr;
        if (!account) continue;
        const bool hasWon = player.Id == match.gameWinnerId;
        account->chips += hasWon ? room.Prize() : 0;
        account->xp += hasWon ? xpForWin : xpForLoss;
        ++(hasWon ? account->wins : account->losses);
        account->roomId.clear();
        accounts.Save(*account);
        player.SetDominoChips(static_cast<std::uint64_t>(account->chips));
    }
}

void GameTable::Leave(std::string_view id) {
    const int seat = SeatOf(id);
    if (!IsPlayer(seat)) return;
    if (!state.hasBegun) return CloseBeforeStart();

    SimplePlayerInfo& player = match.players[static_cast<std::size_t>(seat)];
    state.seats[static_cast<std::size_t>(seat)].isPlayer = false;
    player.isRobot = true;
    if (state.phase != TablePhase::Over) {
        PlayerAccount& account = *accounts.Find(id);
        ++account.forfeits;
        account.roomId.clear();
        accounts.Save(account);
    }
    SendToOthers(seat, TableMessages::PlayerLeft(player));

    if (PlayerCount() == 0) return Close();
    if (state.phase == TablePhase::Turn && match.currentPlayerIndex == seat)
        state.phase = TablePhase::BotTurn;
    Save();
}

void GameTable::CloseBeforeStart() {
    const auto together = store.ChangeTogether();
    for (const SimplePlayerInfo& player : match.players) {
        PlayerAccount* account = IsPlayer(player.index) ? accounts.Find(player.Id) : nullptr;
        if (!account) continue;
        account->chips += room.wager;
        account->roomId.clear();
        accounts.Save(*account);
    }
    SendToAll(WithCode(opponentLeftTooEarly, state.roomId));
    Close();
}

void GameTable::Close() {
    state.phase = TablePhase::Closed;
    store.tables.Remove(state.roomId);
}

void GameTable::Save() {
    state.match = TableMessages::Describe(match);
    store.tables.Set(state.roomId, Json::Write(state));
}

// --- The seats

bool GameTable::HasPlayer(std::string_view id) const {
    const int seat = SeatOf(id);
    return seat >= 0 && IsPlayer(seat);
}

int GameTable::SeatOf(std::string_view id) const {
    const auto player = std::ranges::find(match.players, id, &SimplePlayerInfo::Id);
    return player == match.players.end() ? -1 : player->index;
}

int GameTable::PlayerCount() const {
    return static_cast<int>(std::ranges::count(state.seats, true, &TableSeat::isPlayer));
}

bool GameTable::HaveAllAnswered() const {
    return std::ranges::all_of(state.seats,
                               [](const TableSeat& seat) { return !seat.isPlayer || seat.hasAnswered; });
}

void GameTable::CheckTurn(int seat) const {
    if (state.phase != TablePhase::Turn || match.currentPlayerIndex != seat)
        throw Refusal("it is not his turn");
}

void GameTable::SetAnswered(int seat) {
    state.seats[static_cast<std::size_t>(seat)].hasAnswered = true;
}

void GameTable::Send(int seat, const Json& message) {
    const Ref<GuestLine>& line = lines[static_cast<std::size_t>(seat)];
    if (line && IsPlayer(seat)) line->Send(message);
}

void GameTable::SendToAll(const Json& message) {
    SendToOthers(-1, message);
}

void GameTable::SendToOthers(int seat, const Json& message) {
    for (int other = 0; other < static_cast<int>(lines.size()); ++other) {
        if (other != seat) Send(other, message);
    }
}

// While nobody is to move, the table names somebody else than who asks, or his game would let him move.
void GameTable::SendTable(int seat) {
    MatchData table = match;
    const bool isTurn = state.phase == TablePhase::Turn || state.phase == TablePhase::BotTurn;
    if (isTurn) {
        table.countdownSecondsPassed = static_cast<int>(Clock::RealTime() - turnStart);
    } else if (table.currentPlayerIndex == seat) {
        table.SetNextPlayerIndex();
        table.nowTurnBy = table.CurrentPlayerInfo().Id;
    }
    Send(seat, TableMessages::ShortTable(table));
}
