#pragma once
#include "server/Lobby.h"
#include "server/Tables.h"
#include "server/Tournaments.h"

#include <list>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// Brings players to a table who want to play in the same room. Who waits for too long plays with bots. Who
// waits while the server starts anew does not notice.
class Matchmaker : public Host {
public:
    Matchmaker(ServerStore& store, Lobby& lobby, Tables& tables, Tournaments& tournaments,
               Accounts& accounts);

    // He leaves whatever else he waits for or plays.
    void Join(const PlayerAccount& account, const GameRoom& room);
    void Leave(std::string_view accountId);
    // He looks for no table any more, and keeps a seat that he has been given.
    void StopWaiting(std::string_view accountId);
    // He waits for a table, or plays at one.
    bool IsBusy(std::string_view accountId) const;
    bool IsPlaying(std::string_view accountId) const;
    // His game is there again, and is told where its table is.
    void Return(const std::string& accountId);

    // Opens a table for these players, and tells their games the way.
    void Seat(const GameRoom& room, const std::vector<std::string>& accountIds, const std::string& roomId);

private:
    struct Place {
        const GameRoom* room;
        std::list<std::string>::iterator inQueue;
        Handle fillUp;
    };

    Routine FillUp(std::string accountId);
    Routine Announce(std::string roomId, std::vector<std::string> accountIds);
    Routine ShowWay(std::string roomId, std::string accountId);
    void ForgetLostTable(PlayerAccount& account);
    void Wait(const std::string& accountId, const GameRoom& room);
    bool IsWaiting(std::string_view accountId) const { return waiting.contains(accountId); }
    bool CanSomebodyCome() const;
    std::vector<std::string> ReadyFor(const GameRoom& room) const;

    ServerStore& store;
    Lobby& lobby;
    Tables& tables;
    Tournaments& tournaments;
    Accounts& accounts;
    std::map<std::string, Place, std::less<>> waiting;
    std::unordered_map<const GameRoom*, std::list<std::string>> queues; // who came first is first
};
