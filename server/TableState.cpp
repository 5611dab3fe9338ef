#include "server/TableState.h"

void TableSeat::Fields(FieldList& f) {
    f("isPlayer", isPlayer);
    f("hasAnswered", hasAnswered);
    f("missedTurns", missedTurns);
}

void TableState::Fields(FieldList& f) {
    f("roomId", roomId);
    f("templateId", templateId);
    f("phase", phase);
    f("hasBegun", hasBegun);
    f("watchSeconds", watchSeconds);
    f("isRoundOver", isRoundOver);
    f("seats", seats);
    f("match", match);
}
