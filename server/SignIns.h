#pragma once
#include "engine/net/WebServer.h"
#include "server/Accounts.h"

// Signs players in over HTTP: new guests, and those who come from Facebook and the like. The reply is the
// player's profile. It has never a code, by which games would take their player's account for lost.
class SignIns {
public:
    explicit SignIns(Accounts& accounts) : accounts(accounts) {}

    // For "/user/register/NETWORK" and "/user/signin/NETWORK/TOKEN".
    WebAnswer Answer(const WebRequest& request);

private:
    WebAnswer Register(const WebRequest& request, const std::string& login);
    WebAnswer SignIn(const WebRequest& request, const std::string& login);

    Accounts& accounts;
};
