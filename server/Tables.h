#pragma once
#include "server/GameTable.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

// All tables at which somebody plays, but for those of tournaments.
class Tables : public Host {
public:
    // Tables from before a restart go on.
    Tables(ServerStore& store, Accounts& accounts);

    // The first players are real ones, bots take the other seats.
    GameTable& Open(const GameRoom& room, const std::vector<PlayerAccount*>& players,
                    const std::string& roomId);
    // Null if there is none.
    GameTable* Find(std::string_view roomId) const;
    GameTable* FindOf(std::string_view accountId) const;
    // He gets up wherever he sits.
    void Leave(std::string_view accountId);
    void SetMaintenance(bool isOn);

private:
    GameTable& Add(TableState state);
    void Forget(GameTable& table);

    ServerStore& store;
    Accounts& accounts;
    bool isMaintenance = false;
    std::map<std::string, Own<GameTable>, std::less<>> tables; // by their room ids
    std::map<std::string, GameTable*, std::less<>> lastTables; // of the players, also of those who have left
};
