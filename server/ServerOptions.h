#pragma once
#include "server/GameServer.h"

#include <optional>
#include <span>
#include <string>

// What `pipwright-server` was asked for.
struct ServerOptions {
    GameServerSettings server{.data = "server-data", .port = 8080};

    // Nothing, with a line in the log, if they cannot be understood.
    static std::optional<ServerOptions> Parse(std::span<const char* const> arguments);
    static std::string Help();
};
