/*
 * Makes the state of a new table from its room, and lists the fields by which seats and tables are
 * stored and read back.
 */
#include "server/TableState.h"

namespace {

constexpr int secondsForTurn = 30;

}

TableState TableState::Of(const GameRoom& room, const std::string& roomId) {
    TableState state;
    state.roomId = roomId;
    state.templateId = room.templateId;
    state.match.pointsToWinAmount = room.pointsToWin;
    state.match.wager = room.wager;
    state.match.timer = secondsForTurn;
    return state;
}

void TableSeat::Fields(FieldList& f) {
    f("isPlayer", isPlayer);
    f("hasSeenHand", hasSeenHand);
    f("hasAnswered", hasAnswered);
    f("hasHadBonus", hasHadBonus);
    f("missedTurns", missedTurns);
}

// Tables reads stored tables through these names, so a renamed one would no longer match what is
// stored already.
void TableState::Fields(FieldList& f) {
    f("roomId", roomId);
    f("templateId", templateId);
    f("phase", phase);
    f("hasBegun", hasBegun);
    f("isRoundOver", isRoundOver);
    f("watchSeconds", watchSeconds);
    f("seats", seats);
    f("match", match);
}
