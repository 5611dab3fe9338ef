#pragma once
#include "engine/net/WebServer.h"
#include "server/Accounts.h"
#include "server/ServerStore.h"
#include "server/ServerTime.h"

#include <string>
#include <unordered_map>
#include <vector>

// Matches of Draw and Block, which a player's game plays by itself. The server gives it bots, and counts each
// result once.
class LocalRooms {
public:
    LocalRooms(ServerStore& store, Accounts& accounts);

    WebAnswer StartRoom(const WebRequest& request);
    WebAnswer SaveResult(const WebRequest& request);

private:
    void Forget(const std::string& userId, const std::string& roomId);

    ServerStore& store;
    Accounts& accounts;
    RunningClock clock;
    std::unordered_map<std::string, std::vector<std::string>> roomsOf; // whose results may come, oldest first
};
