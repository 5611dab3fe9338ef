/*
 * Describes one offered table as text for the log and names its values for a FieldList.
 * RoomsCollection reads such rooms from the server's message and RoomData keeps the chosen one as
 * JSON.
 */
#include "game/data/rooms/RoomFromServerData.h"

#include <fmt/format.h>

std::string RoomFromServerData::ToString() const {
    // The number of players is passed twice, for the headline and for its own line, so the
    // arguments must keep the order of the placeholders.
    std::string text = fmt::format("{} [ {} ]\n"
                                   "id: {}\n"
                                   "isAvailable: {}\n"
                                   "Wager: {}\n"
                                   "Prize multiplier: {}\n"
                                   "Points to win amount: {}\n"
                                   "Needed players amount: {}\n"
                                   "Is tournament: {}\n"
                                   "Current ring: {}\n"
                                   "Available rings:",
                                   name, neededPlayersAmount, _id, isAvailable, wager, prizeMultiplier,
                                   pointsToWinAmount, neededPlayersAmount, isTournament, ring.ToString());
    // Each ring brings its own line break, so without rings the text ends at "Available rings:".
    for (const RingServerData& each : rings) text += "\n" + each.ToString();
    return text;
}

void RoomFromServerData::Fields(FieldList& f) {
    f("_id", _id);
    f("name", name);
    f("wager", wager);
    f("prizeMultiplier", prizeMultiplier);
    f("pointsToWinAmount", pointsToWinAmount);
    f("neededPlayersAmount", neededPlayersAmount);
    f("isTournament", isTournament);
    f("ring", ring);
    f("rings", rings);
    f("isAvailable", isAvailable);
}
