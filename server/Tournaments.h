#pragma once
#include "server/Tournament.h"

#include <map>
#include <string>
#include <string_view>

// All tournaments, those that wait for players included.
class Tournaments : public Host {
public:
    // Those from before a restart go on.
    Tournaments(ServerStore& store, Lobby& lobby, Accounts& accounts);

    // He takes a seat in one that has not begun.
    void Join(std::string_view accountId, const GameRoom& room);
    // False if he plays in none of this kind. His game asks twice if the answer was lost: he has one seat.
    bool ShowWayAgain(std::string_view accountId, const GameRoom& room) const;
    // Null if there is none.
    Tournament* Find(std::string_view roomId) const;
    // In which he may still win.
    Tournament* FindOf(std::string_view accountId) const;

private:
    Tournament& Add(TournamentState state);
    void Forget(Tournament& tournament);

    ServerStore& store;
    Lobby& lobby;
    Accounts& accounts;
    std::map<std::string, Own<Tournament>, std::less<>> tournaments; // by their room ids
};
