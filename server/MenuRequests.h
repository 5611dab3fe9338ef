#pragma once
#include "server/Accounts.h"
#include "server/Matchmaker.h"
#include "server/RequestBody.h"

// What players' games ask outside of a match.
class MenuRequests : public Host {
public:
    MenuRequests(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker);

    // Somebody who has signed in.
    void Welcome(GuestLine& line);

private:
    // Who asks.
    struct Asker {
        PlayerAccount& account;
        const std::string token;
        GuestLine& line;
    };
    struct Operation;

    void Answer(GuestLine& line, const Json& request);

    // Each gives the reply, or nothing where the game expects none.
    Json TellProfile(Asker& asker, const RequestBody& body);
    Json TellRooms(Asker& asker, const RequestBody& body);
    Json ChooseRoom(Asker& asker, const RequestBody& body);
    Json LeaveMatchmaking(Asker& asker, const RequestBody& body);
    Json KeepCountry(Asker& asker, const RequestBody& body);

    Accounts& accounts;
    Lobby& lobby;
    Matchmaker& matchmaker;
};
