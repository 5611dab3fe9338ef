#pragma once
#include "engine/net/WebServer.h"
#include "server/Accounts.h"
#include "server/ServerStore.h"
#include "server/ServerTime.h"

// Matches of Draw and Block, which a player's game plays by itself. The server gives it bots, and counts each
// result once.
class LocalRooms {
public:
    LocalRooms(ServerStore& store, Accounts& accounts) : store(store), accounts(accounts) {}

    WebAnswer StartRoom(const WebRequest& request);
    WebAnswer SaveResult(const WebRequest& request);

private:
    void ForgetOldest(const std::string& userId);

    ServerStore& store;
    Accounts& accounts;
    RunningClock clock;
};
