#include "server/Matchmaker.h"

#include "engine/scene/Clock.h"
#include "server/Secret.h"

#include <algorithm>

namespace {

// Seconds of real time.
constexpr double waitForOthers = 4;
constexpr double longerWait = 8;     // where somebody is there who could still come
constexpr double waitForLine = 10;   // where the line of the one who waits has just broken
constexpr double waitForWindows = 2; // until the games of all players show who comes

constexpr std::size_t crowd = 100; // players, of whom one is always about to end his match

}

Matchmaker::Matchmaker(ServerStore& store, Lobby& lobby, Tables& tables, Tournaments& tournaments,
                       Accounts& accounts)
    : store(store),
      lobby(lobby),
      tables(tables),
      tournaments(tournaments),
      accounts(accounts) {
    for (const auto& [accountId, templateId] : store.waiting.All()) {
        if (const GameRoom* room = GameRoom::Find(std::get<std::string>(templateId))) Wait(accountId, *room);
    }
}

void Matchmaker::Join(const PlayerAccount& account, const GameRoom& room) {
    Leave(account.id);
    if (room.isTournament) return tournaments.Join(account.id, room);
    store.waiting.Set(account.id, std::string(room.templateId));
    Wait(account.id, room);
    const std::vector<std::string> ready = ReadyFor(room);
    if (ready.size() == static_cast<std::size_t>(room.players)) Seat(room, ready, Secret::New());
}

void Matchmaker::Wait(const std::string& accountId, const GameRoom& room) {
    std::list<std::string>& queue = queues[&room];
    const auto inQueue = queue.insert(queue.end(), accountId);
    waiting[accountId] = {&room, inQueue, Start(FillUp(accountId))};
}

void Matchmaker::StopWaiting(std::string_view accountId) {
    store.waiting.Remove(accountId);
    const auto place = waiting.find(accountId);
    if (place == waiting.end()) return;
    Stop(place->second.fillUp);
    queues[place->second.room].erase(place->second.inQueue);
    waiting.erase(place);
}

void Matchmaker::Leave(std::string_view accountId) {
    StopWaiting(accountId);
    tables.Leave(accountId);
    if (Tournament* tournament = tournaments.FindOf(accountId)) tournament->Leave(accountId);
}

bool Matchmaker::IsBusy(std::string_view accountId) const {
    return IsWaiting(accountId) || IsPlaying(accountId);
}

bool Matchmaker::IsPlaying(std::string_view accountId) const {
    const GameTable* table = tables.FindOf(accountId);
    return (table && !table->IsOver()) || tournaments.FindOf(accountId);
}

void Matchmaker::Return(const std::string& accountId) {
    if (Tournament* tournament = tournaments.FindOf(accountId)) return tournament->Return(accountId);
    if (!IsPlaying(accountId)) return ForgetLostTable(*accounts.Find(accountId));
    const GameTable& table = *tables.FindOf(accountId);
    if (table.HasBegun()) {
        lobby.ShowPlace(accountId, table.RoomId()); // the server may have moved since he sat down
    } else {
        Start(ShowWay(table.RoomId(), accountId));
    }
}

// It may have gone with a damaged part of the server's file.
void Matchmaker::ForgetLostTable(PlayerAccount& account) {
    if (account.roomId.empty()) return;
    account.roomId.clear();
    accounts.Save(account);
}

// Ends early with his wait.
Routine Matchmaker::FillUp(std::string accountId) {
    co_await RealSeconds(waitForOthers);
    if (CanSomebodyCome()) co_await RealSeconds(longerWait);
    const double end = Clock::RealTime() + waitForLine;
    co_await Until([&] { return lobby.Find(accountId) || Clock::RealTime() >= end; });
    if (!lobby.Find(accountId)) co_return Leave(accountId);
    const GameRoom& room = *waiting.at(accountId).room;
    while (IsWaiting(accountId)) Seat(room, ReadyFor(room), Secret::New()); // others may be before him
}

// Somebody is in the menu, or soon will be.
bool Matchmaker::CanSomebodyCome() const {
    return lobby.Everybody().size() > crowd ||
           std::ranges::any_of(lobby.Everybody(), [this](const auto& line) {
               return !IsWaiting(line.first) && !tables.FindOf(line.first) && !tournaments.FindOf(line.first);
           });
}

// Whose line is broken may come back, and is not seated until then.
std::vector<std::string> Matchmaker::ReadyFor(const GameRoom& room) const {
    std::vector<std::string> accountIds;
    for (const std::string& accountId : queues.at(&room)) {
        if (accountIds.size() == static_cast<std::size_t>(room.players)) break;
        if (lobby.Find(accountId)) accountIds.push_back(accountId);
    }
    return accountIds;
}

void Matchmaker::Seat(const GameRoom& room, const std::vector<std::string>& accountIds,
                      const std::string& roomId) {
    std::vector<PlayerAccount*> players;
    const auto together = store.ChangeTogether();
    for (const std::string& id : accountIds) {
        Leave(id);
        PlayerAccount* account = accounts.Find(id);
        if (account && account->chips >= room.wager) players.push_back(account);
    }
    // Who has spent his chips since he chose the room is shown the way too. There his game hears that he has
    // no seat, and ends its search.
    if (!players.empty()) tables.Open(room, players, roomId);
    Start(Announce(roomId, accountIds));
}

Routine Matchmaker::Announce(std::string roomId, std::vector<std::string> accountIds) {
    co_await NextFrame(); // the games first hear that their choice is accepted
    for (const std::string& accountId : accountIds) Start(ShowWay(roomId, accountId));
}

// Again for whoever comes back before the match: all of it may have gone with his line.
Routine Matchmaker::ShowWay(std::string roomId, std::string accountId) {
    const GameTable* table = tables.Find(roomId);
    if (table && table->HasPlayer(accountId)) {
        for (const Json& player : table->Opponents(accountId)) {
            lobby.Tell(accountId, Json::Object().Add("event", "playerEntered").Add("player", player));
        }
    }
    lobby.ShowPlace(accountId, roomId);
    co_await RealSeconds(waitForWindows);
    const GameTable* present = tables.FindOf(accountId);
    if (IsWaiting(accountId) || (present && present->RoomId() != roomId)) co_return; // he seeks another one
    lobby.CallToTable(accountId);
}
