/*
 * Takes in the server's list of rooms, splits it by player count and notices when a ring has been
 * won. SetValues parses the message, compares it with the previous rooms, and then replaces them.
 * After that RoomData saves the chosen room, and OnUpdate is raised last, when the new lists are
 * complete.
 */
#include "game/data/rooms/RoomsCollection.h"

#include "engine/text/Json.h"
#include "game/basics/LogProvider.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/RoomData.h"

#include <algorithm>

namespace {

const EngineLog& Logger() {
    static const EngineLog& logger = LogProvider::GetLogger("RoomsCollection");
    return logger;
}

std::string Print(const std::vector<RoomFromServerData>& rooms) {
    std::string text;
    for (const RoomFromServerData& room : rooms) text += room.ToString() + "\n\n";
    return text;
}

// Whether the ring that was being earned in a room has been won since. The room's last ring stays its current
// one then; after any other the next one follows.
bool IsRingWon(const RoomFromServerData& before, const RoomFromServerData& now) {
    // Without these there is nothing to compare, and back() below needs a list that is not empty.
    if (before.ring.id.empty() || now.ring.id.empty() || before.rings.empty()) return false;
    const bool wasLast = before.ring.id == before.rings.back().id;
    const bool isSame = now.ring.id == before.ring.id;
    if (!wasLast) return !isSame;
    // The wins must have grown by exactly one and reached the total. With a total of 5, going from
    // 4 to 5 counts, while a repeated message that still says 5 does not.
    return isSame && now.ring.gamesWon >= now.ring.gamesTotal &&
           now.ring.gamesWon == before.ring.gamesWon + 1;
}

}

const std::vector<RoomFromServerData>& RoomsCollection::CurrentRoomFromServerData() const {
    // Any count other than 2 selects the four-player list.
    return playerCount == 2 ? RoomFromServerDataTwoPlayers : RoomFromServerDataFourPlayers;
}

void RoomsCollection::SetPlayerCount(int count) {
    Logger().Debug("player count {} => {}", playerCount, count);
    playerCount = count;
}

void RoomsCollection::SetValues(std::string_view roomsJson) {
    const Json message = Json::Parse(roomsJson);
    // A message without a list leaves the old rooms in place and raises no event, whereas an empty
    // list clears them.
    if (!message["data"].IsList()) return;
    std::vector<RoomFromServerData> rooms;
    for (const Json& element : message["data"].Elements()) {
        if (element.IsObject()) element.To(rooms.emplace_back());
    }
    // Has to come before Reset, which empties AllRooms and with it the old rings to compare with.
    CheckRings(rooms);
    Reset();
    for (const RoomFromServerData& room : rooms) {
        (room.neededPlayersAmount == 2 ? RoomFromServerDataTwoPlayers : RoomFromServerDataFourPlayers)
            .push_back(room);
    }
    AllRooms = std::move(rooms);
    // SaveRoomData searches the lists filled above, so it cannot run earlier.
    roomData.SaveRoomData();
    // Spares building the long text when it would not be logged.
    if (Logger().IsDebugEnabled()) {
        Logger().Debug("RoomsCollection:\n{}{}", Print(RoomFromServerDataTwoPlayers),
                       Print(RoomFromServerDataFourPlayers));
    }
    OnUpdate.Raise();
}

void RoomsCollection::CheckRings(const std::vector<RoomFromServerData>& newRooms) {
    for (const RoomFromServerData& now : newRooms) {
        // A room that was not in the previous list is skipped, so the first message after a Reset
        // announces no win.
        const auto before = std::ranges::find(AllRooms, now._id, &RoomFromServerData::_id);
        if (before == AllRooms.end() || !IsRingWon(*before, now)) continue;
        Logger().Debug("Show new ring popup. New: {}. Old: {}", now.ring.ToString(), before->ring.ToString());
        settings.OldUiFlow.EnableRingDialogShow();
        // Set before the event, so that its listeners already find the id of the won ring.
        settings.OldUiFlow.WonRingId = before->ring.id;
        OnRingWon.Raise();
        // One win is announced for each message, even if several rooms show one.
        return;
    }
}

void RoomsCollection::Reset() {
    RoomFromServerDataTwoPlayers.clear();
    RoomFromServerDataFourPlayers.clear();
    AllRooms.clear();
}
