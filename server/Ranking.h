#pragma once
#include "engine/text/Json.h"
#include "server/Accounts.h"
#include "server/Lobby.h"

// The players by their chips: by all they have, or by what they have won today.
namespace Ranking {

enum class Type { World, Daily };

// The asker's own place, which only the first page has, and the other players from the offset on.
Json Page(const Accounts& accounts, const Lobby& lobby, const PlayerAccount& asker, Type type,
          std::size_t offset);

}
