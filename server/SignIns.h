#pragma once
#include "engine/net/WebServer.h"
#include "server/Accounts.h"
#include "server/People.h"

// Signs players in over HTTP: new guests, and those who come from Facebook and the like. The reply is the
// player's profile. It has never a code, by which games would take their player's account for lost.
class SignIns {
public:
    SignIns(Accounts& accounts, const People& people) : accounts(accounts), people(people) {}

    // Whether it makes a new account.
    static bool IsRegistration(const WebRequest& request);
    // For "/user/register/NETWORK" and "/user/signin/NETWORK/TOKEN".
    WebAnswer Answer(const WebRequest& request);

private:
    PlayerAccount& Register(const WebRequest& request, std::string_view knownName);
    WebAnswer SignIn(const WebRequest& request, const std::string& network, const Person& person);

    Accounts& accounts;
    const People& people;
};
