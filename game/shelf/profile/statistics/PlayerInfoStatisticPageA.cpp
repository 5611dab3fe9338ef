/*
 * Passes the page's Init on to its bones block, if one is set.
 */
#include "game/shelf/profile/statistics/PlayerInfoStatisticPageA.h"

#include "game/profile/items/PlayerInfoBonesBlock.h"

void PlayerInfoStatisticPageA::Fields(FieldList& f) {
    f("bones", bones);
}

void PlayerInfoStatisticPageA::Init() {
    if (bones) bones->Init();
}
