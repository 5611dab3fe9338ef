#pragma once
#include "engine/store/Files.h"
#include "server/GameServer.h"

#include <optional>
#include <span>
#include <string>

// What `pipwright-server` was asked for.
struct ServerOptions {
    GameServerSettings server{.data = Files::DataFolder() / "server", .port = 8080};
    int game = 0; // the number of a process that shares the server with others

    // Nothing, with a line in the log, if they cannot be understood.
    static std::optional<ServerOptions> Parse(std::span<const char* const> arguments);
    static std::string Help();
};
