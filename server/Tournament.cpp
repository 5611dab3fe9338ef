/*
 * Runs a knockout tournament of tables for two, from the first seat to the prize. GoOn starts a
 * new one with GatherPlayers and Begin, or takes up a stored one. Meet lets AwaitPlayers wait for
 * a couple, then StartMatch opens their match or decides without one. EndMatch passes results to
 * Decide, which moves the winner on, until the final leads to LetWatch and Close. Only state is
 * stored; guests has the same indices as state.players, and matches the same as state.couples.
 */
#include "server/Tournament.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "server/PlayerResults.h"
#include "server/Profile.h"
#include "server/RequestBody.h"
#include "server/ServerBots.h"
#include "server/TableMessages.h"

#include <algorithm>
#include <array>

namespace {

// Seconds of real time.
constexpr double waitForPlayers = 15;
constexpr double waitForLines = 10; // of who has just come, or is just cut off
constexpr double lookAtBracket = 4;
constexpr double betweenBots = 0.3; // so that each is seen to sit down
// Counted from the start of AwaitPlayers, so the 4 seconds for the bracket are part of it and at
// most 26 remain.
constexpr double waitToBeReady = 30;
constexpr double lastLook = 60; // for those whose line breaks with the final

constexpr int nobody = TournamentCouple::nobody;

}

// The room is looked up in newState before that is moved into state, and has to exist. The sizes
// of guests and matches come from state, so it must be filled before them.
Tournament::Tournament(TournamentState newState, ServerStore& store, Lobby& lobby, Accounts& accounts)
    : room(*GameRoom::Find(newState.templateId)),
      store(store),
      lobby(lobby),
      accounts(accounts),
      state(std::move(newState)),
      guests(state.players.size()),
      matches(state.couples.size()) {}

// The last tables first: an earlier one may be decided at once, and lead on to them.
void Tournament::GoOn() {
    if (!state.hasBegun) {
        Start(GatherPlayers());
        return;
    }
    Start(SeatBots());
    // The final was decided before the restart, so only the last look and the closing are left.
    if (state.Champion() != nobody) Start(LetWatch());
    for (int place = TournamentState::finalPlace; place >= 0; --place) {
        const TournamentCouple& couple = state.couples[place];
        // A stored table means that the match was under way and goes on from there. A complete
        // couple without one had not started, and is awaited anew.
        if (const StoredValues::Value* kept = store.tables.Find(TournamentMatch::Key(state.roomId, place))) {
            TableState table;
            Json::Read(std::get<std::string>(*kept), table);
            AddMatch(std::move(table)).GoOnAfterRestart();
        } else if (couple.IsComplete() && !couple.IsDecided()) {
            Meet(place);
        }
    }
    DecideWithoutPlayers();
}

bool Tournament::HasSeatFor(const GameRoom& wanted) const {
    // Begin sets startsAt to 0, which makes the comparison with the time fail from then on.
    return &wanted == &room && Clock::RealTime() < startsAt && state.FreeSeat() != nobody;
}

bool Tournament::HasPlayer(std::string_view id) const {
    const int player = state.Find(id);
    return player != nobody && !state.players[player].info.isRobot;
}

// --- Coming and going

void Tournament::Join(std::string_view id) {
    // There must be a free seat and an account for the id, as both are used unchecked; HasSeatFor
    // tells about the seat.
    const int player = state.FreeSeat();
    {
        const auto together = store.ChangeTogether();
        // The remainder gives the side in the couple: player 5 gets index 1, player 4 index 0.
        state.players[player] = {.info = Profile::AtSeat(*accounts.Find(id), player % 2, false),
                                 .isIn = true};
        SetRoom(player, state.roomId);
        Save();
    }
    TellAll();
    ShowWayTo(id);
}

// His game first hears that his choice is accepted.
Routine Tournament::ShowWay(std::string id) {
    co_await NextFrame();
    // He may have left during the frame that was waited for.
    if (!HasPlayer(id)) co_return;
    lobby.ShowPlace(id, state.roomId);
    lobby.CallToTable(id);
}

// It may have been killed, and has no bracket yet that could lead to a match.
void Tournament::Return(std::string_view id) {
    const int player = state.Find(id);
    guests[player].isReady = false;
    lobby.ShowPlace(id, state.roomId);
    if (!state.players[player].hasCome) lobby.CallToTable(id);
}

void Tournament::BeReady(std::string_view id) {
    const int player = state.Find(id);
    // Ignored during a match, so that he has to be ready anew for the next one.
    if (!MatchOf(player)) guests[player].isReady = true;
}

void Tournament::Leave(std::string_view id) {
    const int player = state.Find(id);
    if (player == nobody || !state.players[player].isIn) return;
    // From here on nothing more is sent to him, also not by what his leaving sets off.
    guests[player].line = nullptr;
    const auto together = store.ChangeTogether();
    TournamentMatch* match = MatchOf(player);
    // Before his first match he just gives up the seat, without a forfeit. GiveUpSeat saves or
    // closes by itself.
    if (!match && state.IsToPlayFirst(player)) return GiveUpSeat(player);
    if (match) match->Leave(id);
    // The match's end can have put him out already through EndMatch and Decide, and then no
    // forfeit is counted here.
    if (state.players[player].isIn) Forfeit(player); // also if he has just won a match
    Save();
}

// Before his first match. Once all seats are taken, a bot sits down, so that nobody wins without playing.
void Tournament::GiveUpSeat(int player) {
    // Made first, because FreeSeat clears the name and id that it tells.
    const Json left = TableMessages::PlayerLeft(state.players[player].info);
    FreeSeat(player);
    if (state.hasBegun) {
        FillWithBots();
        Start(SeatBots());
    } else if (!state.HasPlayers()) {
        // Nothing may be saved after Close, or the tournament would be back in the store.
        return Close();
    }
    Save();
    for (int other = 0; other < static_cast<int>(guests.size()); ++other) {
        // Those in a match are left out, since this is about the bracket and not their table.
        if (!MatchOf(other) && guests[other].line) guests[other].line->Send(left);
    }
    TellAll();
}

// --- What the players' games ask

void Tournament::Welcome(GuestLine& line) {
    line.OnRequest.Add(this, &Tournament::Answer);
    line.OnEnd.Add(this, &Tournament::LoseLine);
    // The line's account has to be in the bracket, since MatchOf uses the index unchecked.
    const TournamentMatch* match = MatchOf(state.Find(line.accountId));
    line.Send(TableMessages::RoomIsOk(match && match->IsPaused()));
}

void Tournament::LoseLine(GuestLine& line) {
    const int player = state.Find(line.accountId);
    if (TournamentMatch* match = player == nobody ? nullptr : MatchOf(player)) match->LoseLine(line);
}

// Between two matches nearly all is accepted: it may belong to the last one, which the other has just left.
void Tournament::Answer(GuestLine& line, const Json& request) {
    const std::string name = request["msg"].Text();
    const int player = state.Find(line.accountId);
    // Comes before the check of the line, because "play" is what makes a line the player's own.
    if (player != nobody && name == "play") return Play(player, line, request);
    // He says so over both of his lines, and the other one was faster.
    const bool isIn = player != nobody && state.players[player].isIn;
    // Whoever is out already, or not in the bracket, gets a plain yes to leaving instead of a
    // refusal.
    if (name == "gameLeave" && !isIn) return line.Reply(request, Accepted());
    if (player == nobody || guests[player].line.Get() != &line) {
        return line.Refuse(request, Refusal("he does not play over this line"));
    }
    TournamentMatch* match = MatchOf(player);
    if (name == "gameLeave") {
        line.Reply(request, Accepted());
        Leave(line.accountId);
    } else if (match) {
        match->Answer(line, request);
    } else if (name == "pi") {
        line.Reply(request, Json::Object().Add("event", "pong"));
    } else {
        line.Reply(request, Accepted());
        const TournamentMatch* last = LastMatchOf(player);
        // For a player whose line was gone when the match ended, or who has come back over a new
        // one since: he gets the end now, and once.
        if (name == "continueMatch" && last && !guests[player].hasHeardEnd) TellMatchEnd(player, *last);
    }
}

void Tournament::Play(int player, GuestLine& line, const Json& request) {
    const PlayerAccount* account = accounts.FindByToken(request["token"].Text());
    if (!account || account->id != line.accountId) {
        return line.Refuse(request, Refusal("the token is not his"));
    }
    Guest& guest = guests[player];
    // A new line takes the place of the old one, whose requests Answer then refuses. The end of a
    // match counts as unheard again, as the game behind this line may not know it.
    if (guest.line.Get() != &line) {
        guest.line = &line;
        guest.hasHeardEnd = false;
        line.Prove();
    }
    if (!state.players[player].hasCome) {
        state.players[player].hasCome = true;
        Save();
    }
    // During a match the table answers "play" itself; otherwise he is shown the bracket.
    if (TournamentMatch* match = MatchOf(player)) return match->Answer(line, request);
    line.Reply(request, Accepted());
    Tell(player, state.Tables());
}

// --- Before it begins

Routine Tournament::GatherPlayers() {
    // Seats can be taken for 15 seconds, or until none is free. Then up to 10 more are given for
    // lines: if the last seat goes after 4 seconds, play begins after 14 at the latest.
    startsAt = Clock::RealTime() + waitForPlayers;
    co_await Until([this] { return state.FreeSeat() == nobody || Clock::RealTime() >= startsAt; });
    const double end = Clock::RealTime() + waitForLines;
    co_await Until([=, this] { return HaveAllCome() || Clock::RealTime() >= end; });
    Begin();
}

bool Tournament::HaveAllCome() const {
    for (std::size_t player = 0; player < guests.size(); ++player) {
        // Free seats hold nobody up, as bots will take them.
        if (state.players[player].isIn && !guests[player].line) return false;
    }
    return true;
}

void Tournament::Begin() {
    // Ends the joining before seats are freed below, so that nobody slips into one.
    startsAt = 0;
    const auto together = store.ChangeTogether();
    for (int player = 0; player < static_cast<int>(guests.size()); ++player) {
        // A free seat or a paid wager leaves the seat as it is. The others lose theirs while
        // hasBegun is still false, so FreeSeat gives them no wager back that they never paid.
        if (state.players[player].IsFree() || TakeWager(player)) continue;
        // Before FreeSeat, which drops the line.
        if (guests[player].line) guests[player].line->Send(TableMessages::RoomNotFound());
        FreeSeat(player);
    }
    if (!state.HasPlayers()) return Close();
    FillWithBots();
    state.hasBegun = true;
    for (int place = 0; place < TournamentState::firstTables; ++place) Meet(place);
    Save();
    TellAll();
    Start(SeatBots());
}

// From who is there and still has it.
bool Tournament::TakeWager(int player) {
    PlayerAccount* account = accounts.Find(state.players[player].info.Id);
    // Having exactly the wager is enough: with a wager of 500, 500 chips pass and 499 do not.
    if (!guests[player].line || !account || account->chips < room.wager) return false;
    account->Credit("dominoChips", -room.wager);
    accounts.Save(*account);
    return true;
}

// With his wager, if that is paid.
void Tournament::FreeSeat(int player) {
    // Only for a person's seat, since the account is used unchecked.
    PlayerAccount& account = *accounts.Find(state.players[player].info.Id);
    if (state.hasBegun) account.Credit("dominoChips", room.wager);
    account.roomId.clear();
    accounts.Save(account);
    state.players[player] = {};
    guests[player] = {};
}

void Tournament::FillWithBots() {
    std::size_t next = 0;
    const std::vector<const PlayerAccount*> bots = FreeBots();
    for (TournamentPlayer& player : state.players) {
        // Only info is set here; hasCome is left to SeatBots. There must be at least as many bots
        // as free seats.
        if (player.IsFree()) player.info = Profile::AtSeat(*bots[next++], 0, true);
    }
}

// They have their places already, and are seen one by one.
Routine Tournament::SeatBots() {
    // Asked anew after each wait, as the seats may have changed meanwhile. Three bots take about
    // 0.9 seconds.
    for (int bot = state.NextToCome(); bot != nobody; bot = state.NextToCome()) {
        co_await RealSeconds(betweenBots);
        state.players[bot].hasCome = true;
        TellAll();
    }
}

// --- The tables

// Both players of a table are known.
void Tournament::Meet(int place) {
    // Other couples get no wait of their own; DecideWithoutPlayers settles them.
    if (state.IsAwaited(place)) Start(AwaitPlayers(place));
}

// Nobody sees these tables. They end with the first match of a player in their round, so that no bot stands
// in the next one before; once all players are out, at once.
void Tournament::DecideWithoutPlayers() {
    // Goes upwards, so that a winner moved on by one table can complete a later one that this same
    // loop still reaches.
    for (int place = 0; place <= TournamentState::finalPlace; ++place) {
        const TournamentCouple& couple = state.couples[place];
        if (!couple.IsComplete() || couple.IsDecided() || state.IsAwaited(place)) continue;
        if (state.HasPlayerFinished(place) || !state.HasPlayers()) StartMatch(place);
    }
}

Routine Tournament::AwaitPlayers(int place) {
    const double end = Clock::RealTime() + waitToBeReady;
    co_await RealSeconds(lookAtBracket);
    const std::array<int, 2> couple = state.couples[place].Players();
    // Somebody who leaves during the wait is no longer in, and so does not hold up the other.
    const auto isLate = [this](int player) { return state.players[player].isIn && !IsThere(player); };
    co_await Until([=] { return std::ranges::none_of(couple, isLate) || Clock::RealTime() >= end; });

    const auto together = store.ChangeTogether();
    for (const int player : couple) {
        if (isLate(player)) Forfeit(player);
    }
    // Forfeits may have changed whether the table is still awaited, so it is asked again.
    if (state.IsAwaited(place)) StartMatch(place);
    DecideWithoutPlayers(); // also this one, once all of its players have left
    Save();
    TellAll();
}

// Unless nobody plays there, or only one has come.
void Tournament::StartMatch(int place) {
    std::vector<int> present;
    bool hasPlayer = false;
    for (const int player : state.couples[place].Players()) {
        const TournamentPlayer& each = state.players[player];
        if (each.isIn || each.info.isRobot) present.push_back(player);
        hasPlayer |= each.isIn;
    }
    // A match needs two who are present and at least one person among them. Otherwise whoever is
    // there goes on without playing, one of two bots is drawn, and an empty table gets a new bot
    // as its winner.
    if (present.size() == 2 && hasPlayer) return OpenMatch(place);
    const int count = static_cast<int>(present.size());
    Decide(place, present.empty() ? AddBot() : present[Random::Range(0, count)]);
}

void Tournament::OpenMatch(int place) {
    TableState table = TableState::Of(room, state.roomId);
    table.match.tableIndex = place;
    std::vector<Ref<GuestLine>> lines;
    for (const int player : state.couples[place].Players()) {
        SimplePlayerInfo info = state.players[player].info;
        // Seats at the table are 0 and 1 in the order of the couple, whatever the numbers in the
        // bracket are; lines is filled in the same order.
        info.index = static_cast<int>(lines.size());
        table.match.players.push_back(info);
        table.seats.push_back({.isPlayer = state.players[player].isIn});
        lines.push_back(guests[player].line);
        // Both begin anew with each match: being ready for the next one, and having heard how this
        // one ended.
        guests[player].isReady = guests[player].hasHeardEnd = false;
    }
    AddMatch(std::move(table)).Open(lines);
}

TournamentMatch& Tournament::AddMatch(TableState table) {
    // The slot is found by tableIndex before the table is moved away. OpenMatch has set it to the
    // place in the bracket.
    Own<TournamentMatch>& place = matches[table.match.tableIndex];
    place = Make<TournamentMatch>(std::move(table), store, accounts);
    place->OnDecided.Add(this, &Tournament::EndMatch);
    return *place;
}

void Tournament::EndMatch(TournamentMatch& match) {
    const int place = match.Place();
    const int winner = state.Find(match.WinnerId());
    // A winner who is not in the bracket is replaced by a new bot, so that the next table still
    // gets an opponent.
    Decide(place, winner == nobody ? AddBot() : winner);
    // The order matters: the bracket is settled and saved before anybody hears of it, and
    // TellMatchEnd reads the winner that Decide has set.
    DecideWithoutPlayers();
    Save();
    const std::array<int, 2> couple = state.couples[place].Players();
    for (const int player : couple) {
        // Whoever did not stay to the end of the match is sent nothing more.
        if (!match.HasStayed(state.players[player].info.Id)) guests[player].line = nullptr;
    }
    TellAll();
    for (const int player : couple) TellMatchEnd(player, match);
}

void Tournament::Decide(int place, int winner) {
    state.couples[place].winner = winner;
    for (const int player : state.couples[place].Players()) {
        // If the winner is a bot from AddBot, he is neither of the two, and both are out.
        if (player != winner) state.players[player].isIn = false;
    }
    if (place == TournamentState::finalPlace) {
        if (state.players[winner].isIn) GivePrize(winner);
        Start(LetWatch());
        return;
    }
    // Bots are not in, so no room is written to their accounts.
    if (state.players[winner].isIn) SetRoom(winner, state.roomId); // which the end of the match has cleared
    const int nextPlace = state.Advance(place, winner);
    // The first of two winners only takes his place; the second completes the couple and starts
    // the wait.
    if (state.couples[nextPlace].IsComplete()) Meet(nextPlace);
}

void Tournament::GivePrize(int winner) {
    PlayerAccount& account = *accounts.Find(state.players[winner].info.Id);
    PlayerResults::GivePrize(account, room.Prize());
    account.roomId.clear();
    accounts.Save(account);
    accounts.OnSettled.Raise(account);
    // Leave does nothing for who is no longer in, so the champion can go without a forfeit.
    state.players[winner].isIn = false;
}

TournamentMatch* Tournament::MatchOf(int player) const {
    const std::string& id = state.players[player].info.Id;
    const auto match =
        std::ranges::find_if(matches, [&](const auto& each) { return each && each->HasPlayer(id); });
    return match == matches.end() ? nullptr : match->get();
}

const TournamentMatch* Tournament::LastMatchOf(int player) const {
    const std::string& id = state.players[player].info.Id;
    // Searched from the back, so that a player of several rounds gets the match with the highest
    // place.
    const auto match = std::find_if(matches.rbegin(), matches.rend(),
                                    [&](const auto& each) { return each && each->HasStayed(id); });
    return match == matches.rend() ? nullptr : match->get();
}

// --- The players

// For two who have not come.
int Tournament::AddBot() {
    state.players.push_back({.info = Profile::AtSeat(*FreeBots()[0], 0, true), .hasCome = true});
    // Keeps guests as long as state.players. The new bot stands behind the original seats and
    // counts as come, so SeatBots need not show him.
    guests.emplace_back();
    return static_cast<int>(state.players.size()) - 1;
}

std::vector<const PlayerAccount*> Tournament::FreeBots() const {
    std::vector<std::string> portraits;
    // Also the portraits of those who are out, since they are still seen in the bracket.
    for (const TournamentPlayer& player : state.players) portraits.push_back(player.info.avatarId);
    return ServerBots::ForTable(portraits);
}

void Tournament::Forfeit(int player) {
    // Only for people, whose account must exist. The bracket is not saved here; Leave and
    // AwaitPlayers do that afterwards.
    PlayerAccount& account = *accounts.Find(state.players[player].info.Id);
    PlayerResults::CountForfeit(account);
    account.roomId.clear();
    accounts.Save(account);
    accounts.OnSettled.Raise(account);
    state.players[player].isIn = false;
}

void Tournament::SetRoom(int player, const std::string& roomId) {
    PlayerAccount& account = *accounts.Find(state.players[player].info.Id);
    account.roomId = roomId;
    accounts.Save(account);
}

// --- What they hear

void Tournament::Tell(int player, const Json& tables) const {
    Json message = Json::Object();
    // Only the champion's message has an event; the others get the tables alone.
    if (state.Champion() == player) message.Add("event", "tournamentWin");
    if (guests[player].line) guests[player].line->Send(message.Add("tables", tables));
}

void Tournament::TellAll() const {
    const Json tables = state.Tables();
    for (int player = 0; player < static_cast<int>(guests.size()); ++player) {
        if (!MatchOf(player)) Tell(player, tables);
    }
}

void Tournament::TellMatchEnd(int player, const TournamentMatch& match) {
    Guest& guest = guests[player];
    // Without a line hasHeardEnd stays false, so that "continueMatch" can bring the message later.
    if (!guest.line) return;
    const std::string& winnerId = state.players[state.couples[match.Place()].winner].info.Id;
    // The bracket's winner replaces the match's, as the two differ when a bot was added for a
    // match without one.
    guest.line->Send(match.MatchEnd().Set("winnerId", winnerId).Add("tables", state.Tables()));
    guest.hasHeardEnd = true;
}

// --- The end

Routine Tournament::LetWatch() {
    co_await RealSeconds(lastLook);
    // After the fixed 60 seconds there is no limit: one open line keeps the tournament.
    co_await Until([this] {
        return std::ranges::none_of(guests, [](const Guest& guest) { return static_cast<bool>(guest.line); });
    });
    Close();
}

void Tournament::Close() {
    const auto together = store.ChangeTogether();
    store.tournaments.Remove(state.roomId);
    for (int place = 0; place <= TournamentState::finalPlace; ++place) {
        store.tables.Remove(TournamentMatch::Key(state.roomId, place));
    }
    // Raised after the tournament and its tables are out of the store, and no member is used after
    // it.
    OnClosed.Raise(*this);
}

void Tournament::Save() {
    // The whole state is written each time. Lines and readiness are in guests, so after a restart
    // they have to come from the games again.
    store.tournaments.Set(state.roomId, Json::Write(state));
}
