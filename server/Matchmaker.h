#pragma once
#include "server/Lobby.h"
#include "server/Tables.h"

#include <string>
#include <string_view>
#include <vector>

// Brings players to a table who want to play in the same room. Who waits for too long plays with bots.
class Matchmaker : public Host {
public:
    Matchmaker(Lobby& lobby, Tables& tables, Accounts& accounts);

    // He leaves whatever else he waits for or plays.
    void Join(const PlayerAccount& account, const GameRoom& room);
    void Leave(std::string_view accountId);

    // Opens a table for these players, and tells their games the way.
    void Seat(const GameRoom& room, const std::vector<std::string>& accountIds, const std::string& roomId);

private:
    struct Waiting {
        std::string accountId;
        const GameRoom* room;
    };

    Routine FillUp(std::string accountId, const GameRoom* room);
    Routine Announce(Ref<GameTable> table, std::vector<std::string> accountIds);
    void SeatWaiting(const GameRoom& room);

    Lobby& lobby;
    Tables& tables;
    Accounts& accounts;
    std::vector<Waiting> waiting; // who came first is first
};
