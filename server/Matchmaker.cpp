#include "server/Matchmaker.h"

#include <algorithm>

namespace {

// Seconds of real time.
constexpr double waitForOthers = 5;
constexpr double waitForWindows = 2; // the players' games open their matchmaking meanwhile

Json RoomInfo(const GuestLine& line, const std::string& roomId) {
    const Json address = Json::Object().Add("host", line.host).Add("port", line.port);
    return Json::Object()
        .Add("event", "roomInfo")
        .Add("roomId", roomId)
        .Add("tableIndex", 0)
        .Add("gameServer", address);
}

}

Matchmaker::Matchmaker(Lobby& lobby, Tables& tables, Accounts& accounts)
    : lobby(lobby),
      tables(tables),
      accounts(accounts) {}

void Matchmaker::Join(const PlayerAccount& account, const GameRoom& room) {
    Leave(account.id);
    waiting.push_back({account.id, &room});
    if (std::ranges::count(waiting, &room, &Waiting::room) == room.players) {
        Seat(room);
    } else {
        Start(FillUp(account.id, &room));
    }
}

void Matchmaker::Leave(std::string_view accountId) {
    std::erase_if(waiting, [=](const Waiting& other) { return other.accountId == accountId; });
}

Routine Matchmaker::FillUp(std::string accountId, const GameRoom* room) {
    co_await RealSeconds(waitForOthers);
    const auto isStillThere = [&](const Waiting& other) {
        return other.accountId == accountId && other.room == room;
    };
    if (std::ranges::any_of(waiting, isStillThere)) Seat(*room);
}

void Matchmaker::Seat(const GameRoom& room) {
    std::vector<PlayerAccount*> players;
    std::vector<std::string> accountIds;
    std::erase_if(waiting, [&](const Waiting& each) {
        if (each.room != &room || static_cast<int>(players.size()) == room.players) return false;
        PlayerAccount* account = accounts.Find(each.accountId);
        if (account && account->chips >= room.wager) {
            players.push_back(account);
            accountIds.push_back(account->id);
        }
        return true;
    });
    if (!players.empty()) Start(Announce(&tables.Open(room, players), accountIds));
}

Routine Matchmaker::Announce(Ref<GameTable> table, std::vector<std::string> accountIds) {
    for (const std::string& accountId : accountIds) {
        GuestLine* line = lobby.Find(accountId);
        if (!line) continue;
        for (const SimplePlayerInfo& player : table->Players()) {
            if (player.Id == accountId) continue;
            SimplePlayerInfo shown = player;
            shown.Clear();
            line->Send(Json::Object().Add("event", "playerEntered").Add("player", Json::From(shown)));
        }
        line->Send(RoomInfo(*line, table->RoomId()));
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
