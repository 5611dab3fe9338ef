#pragma once
#include "game/table/SimplePlayerInfo.h"

#include <array>
#include <string>
#include <vector>

// One of those who play a tournament.
struct TournamentPlayer {
    SimplePlayerInfo info; // without an id if the seat is free
    bool isIn = false;     // somebody real, who has neither lost nor left
    bool hasCome = false;  // his game has found the way

    void Fields(FieldList& f);
};

// Two of them, of whom one goes on.
struct TournamentCouple {
    static constexpr int nobody = -1;

    int top = nobody; // by their numbers in the tournament
    int bottom = nobody;
    int winner = nobody;

    std::array<int, 2> Players() const { return {top, bottom}; }
    bool IsComplete() const { return top != nobody && bottom != nobody; }
    bool IsDecided() const { return winner != nobody; }

    void Fields(FieldList& f);
};

// All that a tournament has to know again after a restart of the server, but for its tables.
struct TournamentState {
    std::string roomId;
    std::string templateId;
    bool hasBegun = false; // and the wagers are paid
    std::vector<TournamentPlayer> players;
    std::vector<TournamentCouple> couples; // by their places in the bracket, the final last

    void Fields(FieldList& f);
};
