#pragma once
#include "engine/text/Json.h"
#include "server/Accounts.h"
#include "server/Lobby.h"

#include <array>
#include <vector>

// The players by their chips: by all they have, or by what they have won today.
class Ranking {
public:
    enum class Type { World, Daily };

    Ranking(const Accounts& accounts, const Lobby& lobby) : accounts(accounts), lobby(lobby) {}

    // The asker's own place, which only the first page has, and the other players from the offset on.
    Json Page(const PlayerAccount& asker, Type type, std::size_t offset);

    void Forget(const PlayerAccount& account); // before it goes

private:
    using Players = std::vector<const PlayerAccount*>;

    const Players& PlayersBy(Type type);
    Players Sort(Type type) const;

    struct List {
        Players players;
        double end = 0; // of its time
    };

    const Accounts& accounts;
    const Lobby& lobby;
    std::array<List, 2> lists;
};
