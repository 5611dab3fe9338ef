#pragma once
#include "server/Accounts.h"
#include "server/Challenges.h"
#include "server/Matchmaker.h"
#include "server/People.h"
#include "server/Ranking.h"
#include "server/RequestBody.h"

#include <string>

// What players' games ask outside of a match: a table of the requests, each answered by one operation.
class MenuRequests : public Host {
public:
    MenuRequests(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker, Tournaments& tournaments,
                 const People& people, bool isForDevelopers);

    // Somebody who has signed in.
    void Welcome(GuestLine& line);
    // Tells all who are in the menu, and with each answer those who come back to it from their matches.
    void SetMaintenance(bool isOn);

private:
    struct Asker {
        PlayerAccount& account;
        const std::string token;
        GuestLine& line;
    };
    struct Operation;

    void Answer(GuestLine& line, const Json& request);
    Json Run(GuestLine& line, const Json& request, std::string_view name);

    // Each gives the reply, or a missing one where games expect none. A Refusal is thrown before anything has
    // changed.

    // --- The player and his account
    Json TellProfile(Asker& asker, const RequestBody& body);
    Json ChangeProfile(Asker& asker, const RequestBody& body);
    Json ForgetTutorials(Asker& asker, const RequestBody& body);
    Json TakeCountry(Asker& asker, const RequestBody& body);
    Json TakeRating(Asker& asker, const RequestBody& body);
    Json Wear(Asker& asker, const RequestBody& body);
    Json WearRing(Asker& asker, const RequestBody& body);
    Json DeleteAccount(Asker& asker, const RequestBody& body);
    Json Accept(Asker& asker, const RequestBody& body);
    Json TakeLog(Asker& asker, const RequestBody& body);
    Json Ignore(Asker& asker, const RequestBody& body);

    // --- What he gets and buys
    Json Settle(Asker& asker, const RequestBody& body);
    Json GiveExperience(Asker& asker, const RequestBody& body);
    Json GiveClaim(Asker& asker, const RequestBody& body);
    Json GiveBonus(Asker& asker, const RequestBody& body);
    Json GiveFreeChips(Asker& asker, const RequestBody& body);
    Json SpendToken(Asker& asker, const RequestBody& body);
    Json TellStore(Asker& asker, const RequestBody& body);
    Json Sell(Asker& asker, const RequestBody& body);
    Json TellMissions(Asker& asker, const RequestBody& body);
    Json TellDayBonus(Asker& asker, const RequestBody& body);

    // --- Others
    Json TellRanking(Asker& asker, const RequestBody& body);
    Json TellFacebookFriends(Asker& asker, const RequestBody& body);
    Json TellFriends(Asker& asker, const RequestBody& body);
    Json ChallengeFriend(Asker& asker, const RequestBody& body);
    Json AnswerChallenge(Asker& asker, const RequestBody& body);
    Json JoinChallenge(Asker& asker, const RequestBody& body);
    Json WithdrawChallenge(Asker& asker, const RequestBody& body);

    // --- The way to a table
    Json TellRooms(Asker& asker, const RequestBody& body);
    Json ChooseRoom(Asker& asker, const RequestBody& body);
    Json LeaveMatchmaking(Asker& asker, const RequestBody& body);
    Json BeReadyForTournament(Asker& asker, const RequestBody& body);

    Accounts& accounts;
    Lobby& lobby;
    Matchmaker& matchmaker;
    Tournaments& tournaments;
    const People& people;
    Challenges challenges;
    Ranking ranking;
    bool isMaintenance = false;
    const bool isForDevelopers; // who may give themselves what they need
};
