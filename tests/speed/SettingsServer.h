#pragma once
#include "engine/net/WebServer.h"
#include "game/services/InitServer.h"

#include <fmt/format.h>
#include <string>
#include <utility>

// Answers what a starting game asks. Else it would ask again in each second.
class SettingsServer : public Host {
public:
    // Where the game server is; without one the game has to do without.
    explicit SettingsServer(std::string gameServer = {}) : gameServer(std::move(gameServer)) {
        server.Answer("/", this, &SettingsServer::Tell);
        InitServer::Setting().address = server.Address("http");
    }

private:
    WebAnswer Tell(const WebRequest&) {
        return {
            fmt::format(R"({{"server":"{}"}})", gameServer.empty() ? server.Address("http") : gameServer)};
    }

    std::string gameServer;
    WebServer server{{}};
};
