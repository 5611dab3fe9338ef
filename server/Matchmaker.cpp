#include "server/Matchmaker.h"

#include "server/Secret.h"

#include <algorithm>

namespace {

// Seconds of real time.
constexpr double waitForOthers = 5;
constexpr double waitForWindows = 2; // until the games of all players show who comes

}

Matchmaker::Matchmaker(Lobby& lobby, Tables& tables, Accounts& accounts)
    : lobby(lobby),
      tables(tables),
      accounts(accounts) {}

void Matchmaker::Join(const PlayerAccount& account, const GameRoom& room) {
    Leave(account.id);
    waiting.push_back({account.id, &room});
    if (std::ranges::count(waiting, &room, &Waiting::room) == room.players) {
        SeatWaiting(room);
    } else {
        Start(FillUp(account.id, &room));
    }
}

void Matchmaker::Leave(std::string_view accountId) {
    std::erase_if(waiting, [=](const Waiting& other) { return other.accountId == accountId; });
    tables.Leave(accountId);
}

Routine Matchmaker::FillUp(std::string accountId, const GameRoom* room) {
    co_await RealSeconds(waitForOthers);
    const auto isStillThere = [&](const Waiting& other) {
        return other.accountId == accountId && other.room == room;
    };
    if (std::ranges::any_of(waiting, isStillThere)) SeatWaiting(*room);
}

void Matchmaker::SeatWaiting(const GameRoom& room) {
    std::vector<std::string> accountIds;
    std::erase_if(waiting, [&](const Waiting& each) {
        if (each.room == &room) accountIds.push_back(each.accountId);
        return each.room == &room;
    });
    Seat(room, accountIds, Secret::New());
}

void Matchmaker::Seat(const GameRoom& room, const std::vector<std::string>& accountIds,
                      const std::string& roomId) {
    std::vector<PlayerAccount*> players;
    std::vector<std::string> seated;
    for (const std::string& id : accountIds) {
        PlayerAccount* account = accounts.Find(id);
        if (!account || account->chips < room.wager) continue; // spent since he chose the room
        players.push_back(account);
        seated.push_back(id);
    }
    if (!players.empty()) Start(Announce(&tables.Open(room, players, roomId), seated));
}

Routine Matchmaker::Announce(Ref<GameTable> table, std::vector<std::string> accountIds) {
    co_await NextFrame(); // the games first hear that their choice is accepted
    for (const std::string& accountId : accountIds) {
        GuestLine* line = lobby.Find(accountId);
        if (!line || !table) continue;
        for (const Json& player : table->Opponents(accountId)) {
            line->Send(Json::Object().Add("event", "playerEntered").Add("player", player));
        }
        line->Send(Json::Object()
                       .Add("event", "roomInfo")
                       .Add("roomId", table->RoomId())
                       .Add("tableIndex", 0)
                       .Add("gameServer", line->GameServerAddress()));
    }
    co_await RealSeconds(waitForWindows);
    for (const std::string& accountId : accountIds) {
        lobby.Tell(accountId, Json::Object()
                                  .Add("msg", "roomIsReady")
                                  .Add("winRate", 0.5)
                                  .Add("targetWinRate", 0.5)
                                  .Add("botDifficulty", "none"));
    }
}
