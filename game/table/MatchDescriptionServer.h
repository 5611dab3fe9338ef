#pragma once
#include "game/data/rooms/Difficulty.h"
#include "game/table/SimplePlayerInfo.h"
#include "game/table/TableTrain.h"

#include <string>
#include <string_view>
#include <vector>

// A running match as the server describes it to its players.
class MatchDescriptionServer {
public:
    std::string message;
    std::vector<SimplePlayerInfo> players; // by seat
    int currentPlayerIndex = 0;
    std::vector<Bone> boneyard;
    int tableIndex = 0;
    TableTrain table;
    int pointsToWinAmount = 0;
    int wager = 0;
    int timer = 0; // seconds for a turn
    std::string nowTurnBy;
    int countdownSecondsPassed = 0;
    bool isNew = false;  // the first round
    int roundNumber = 0; // from 1; other servers do not tell it
    std::string gameWinnerId;
    std::string roundWinnerId;
    bool isMatchFullyStarted = false;
    Difficulty difficulty = Difficulty::Easy;

    // Why this cannot be a match, asked once before anything of it is taken over. Empty if it can.
    std::string_view FindFault() const;

    void Fields(FieldList& f);
};
