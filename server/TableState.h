#pragma once
#include "game/table/MatchData.h"
#include "server/GameRooms.h"

#include <cstdint>
#include <string>
#include <vector>

// What a table waits for, and what it does then.
enum class TablePhase : std::uint8_t {
    Gathering, // for the games of all players to come; then the match starts
    Opening,   // for all to have their tiles before them; then the round's first turn starts
    Turn,      // for the current player's move
    BotTurn,   // the same, and the server makes it
    Watching,  // for the players to have seen the last move
    Summary,   // for them to have seen how the round ended; then the next one starts
    Over,      // for them to want another match
    Closed,
};

struct TableSeat {
    bool isPlayer = false;    // somebody real, who has not left
    bool hasSeenHand = false; // of this match, so that it is too late to leave for nothing
    bool hasAnswered = false; // he has done what the table waits for
    bool hasHadBonus = false; // in this round
    int missedTurns = 0;      // one after the other

    void Fields(FieldList& f);
};

// All that a table has to know again after a restart of the server.
struct TableState {
    std::string roomId;
    std::string templateId;
    TablePhase phase = TablePhase::Gathering;
    bool hasBegun = false; // the first turn of the match has started, so that it goes on without who leaves
    bool isRoundOver = false; // from its last move until the next one is dealt
    int watchSeconds = 0;     // that the last move takes to be seen
    std::vector<TableSeat> seats;
    MatchDescriptionServer match;

    // Without players.
    static TableState Of(const GameRoom& room, const std::string& roomId);

    void Fields(FieldList& f);
};
