#include "server/TableState.h"

void TableSeat::Fields(FieldList& f) {
    f("isPlayer", isPlayer);
    f("hasAnswered", hasAnswered);
    f("hasHadBonus", hasHadBonus);
    f("missedTurns", missedTurns);
}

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
