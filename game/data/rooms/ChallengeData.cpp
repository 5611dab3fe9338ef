/*
 * Pairs each value of a challenge with its text name, so a value added to the class needs a line
 * here to take part as well.
 */
#include "game/data/rooms/ChallengeData.h"

void ChallengeData::Fields(FieldList& f) {
    f("templateId", templateId);
    f("challengerId", challengerId);
    f("challengerKey", challengerKey);
    f("name", name);
    f("challengerName", challengerName);
    f("challengedName", challengedName);
    f("avatarId", avatarId);
    f("avatarUrl", avatarUrl);
    f("wager", wager);
    f("winPoints", winPoints);
    f("prizeMultiplier", prizeMultiplier);
    f("ring", ring);
    f("roomId", roomId);
    f("tableIndex", tableIndex);
    f("timer", timer);
}
