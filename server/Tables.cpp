/*
 * Keeps the tables that are open, and finds them by room or by player. The constructor brings
 * stored ones back and Open makes new ones; both go through Add, which owns the table and notes
 * its players. When a table closes, Forget takes it out of both maps.
 */
#include "server/Tables.h"

#include "server/Profile.h"
#include "server/ServerBots.h"

Tables::Tables(ServerStore& store, Accounts& accounts) : store(store), accounts(accounts) {
    for (const auto& [roomId, value] : StoredValues::Values(store.tables.All())) {
        TableState state;
        Json::Read(std::get<std::string>(value), state);
        const GameRoom* room = GameRoom::Find(state.templateId);
        for (const SimplePlayerInfo& player : state.match.players) {
            // Done before the room is looked at, so it also covers the people at tournament
            // tables, which are not opened here.
            if (state.seats[player.index].isPlayer) accounts.Replace(player.Id);
        }
        // Tables of tournaments are left to Tournament::GoOn, and those whose room no longer
        // exists are not taken up.
        if (room && !room->isTournament) Add(std::move(state)).GoOnAfterRestart();
    }
}

GameTable& Tables::Open(const GameRoom& room, const std::vector<PlayerAccount*>& players,
                        const std::string& roomId) {
    TableState state = TableState::Of(room, roomId);
    std::vector<std::string> portraits;
    for (const PlayerAccount* player : players) portraits.push_back(player->avatar);
    const std::vector<const PlayerAccount*> bots = ServerBots::ForTable(portraits);
    for (int seat = 0; seat < room.players; ++seat) {
        const auto place = static_cast<std::size_t>(seat);
        // Bots are taken by seat number: with one player at four seats, seats 1 to 3 get bots[1]
        // to bots[3], and bots[0] is not used.
        const bool isPlayer = place < players.size();
        const PlayerAccount& account = isPlayer ? *players[place] : *bots[place];
        state.match.players.push_back(Profile::AtSeat(account, seat, !isPlayer));
        state.seats.push_back({.isPlayer = isPlayer});
    }
    // The table is in both maps before it opens, so that it can be found from its first moment.
    GameTable& table = Add(std::move(state));
    table.Open();
    return table;
}

GameTable& Tables::Add(TableState state) {
    Own<GameTable> made = Make<GameTable>(std::move(state), store, accounts);
    GameTable& table = *made;
    table.OnClosed.Add(this, &Tables::Forget);
    table.SetMaintenance(isMaintenance);
    tables[table.RoomId()] = std::move(made);
    for (const std::string& id : table.PlayerIds()) {
        // A later table replaces the earlier one of the same player. After a restart, those who
        // have left already are passed over.
        if (table.HasPlayer(id)) lastTables[id] = &table;
    }
    return table;
}

GameTable* Tables::Find(std::string_view roomId) const {
    const auto table = tables.find(roomId);
    return table == tables.end() ? nullptr : table->second.get();
}

GameTable* Tables::FindOf(std::string_view accountId) const {
    const auto table = lastTables.find(accountId);
    // The entry outlasts the player's stay, so the table itself is asked whether he still sits
    // there.
    return table != lastTables.end() && table->second->HasPlayer(accountId) ? table->second : nullptr;
}

void Tables::Leave(std::string_view accountId) {
    if (GameTable* table = FindOf(accountId)) table->Leave(accountId);
}

void Tables::SetMaintenance(bool isOn) {
    // Kept for tables that are made later, to which Add passes it on.
    isMaintenance = isOn;
    for (const auto& [roomId, table] : tables) table->SetMaintenance(isOn);
}

void Tables::Forget(GameTable& table) {
    for (const std::string& id : table.PlayerIds()) {
        const auto last = lastTables.find(id);
        // The player may have gone on to another table, whose entry must stay.
        if (last != lastTables.end() && last->second == &table) lastTables.erase(last);
    }
    // Last, because it destroys the table, whose players the loop above still reads.
    tables.erase(table.RoomId());
}
