/*
 * Fills a row of blocks with the tournament rooms that the server offers. Being enabled sends a
 * request, and a completed sign-in sends another; the reply comes to ShowRooms, which filters and
 * sorts the rooms, shows them and makes the centred one the chosen room.
 */
#include "game/tournament/TournamentBigBlockGrid.h"

#include "engine/ui/Rows.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/rooms/RoomBlockParameters.h"
#include "game/net/NetworkService.h"
#include "game/net/WebResponse.h"
#include "game/services/Services.h"

#include <algorithm>

namespace {

struct OfferedRooms {
    std::vector<RoomFromServerData> data;

    void Fields(FieldList& f) { f("data", data); }
};

// A room whose name has no theme here is left out, even if the server offers it as a tournament.
bool IsOffered(const RoomFromServerData& room) {
    return room.isTournament &&
           std::ranges::find(RoomThemes::All(), room.name, &RoomTheme::name) != RoomThemes::All().end();
}

}

void TournamentBigBlockGrid::Fields(FieldList& f) {
    BigBlocksGrid::Fields(f);
    f("card", card);
}

void TournamentBigBlockGrid::Enabled() {
    BigBlocksGrid::Enabled();
    Services::Get<IDataService>()->RoomsCollection().SetPlayerCount(playerCount);
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    network->OnSignInComplete.AddForNow(this, &TournamentBigBlockGrid::AskForRooms);
    AskForRooms();
}

void TournamentBigBlockGrid::AskForRooms() {
    Services::Get<NetworkService>()->GetRooms({this, &TournamentBigBlockGrid::ShowRooms});
}

// Only the one in front is seen behind the row, and heard. Without an answer those that show stay.
void TournamentBigBlockGrid::ShowRooms(const std::string& reply) {
    if (reply.empty()) return;
    const WebResponse response = WebResponse::Ok(reply);
    OfferedRooms offered;
    // A refused or unreadable reply, unlike an empty one, goes on as a list without rooms.
    // Clearing also drops whatever a failed Read had filled in.
    if (!response.IsAccepted() || !response.Read(offered)) offered.data.clear();
    std::vector<RoomFromServerData>& rooms = offered.data;
    std::erase_if(rooms, [](const RoomFromServerData& room) { return !IsOffered(room); });
    // Rooms with the same wager keep the server's order.
    std::ranges::stable_sort(rooms, {}, &RoomFromServerData::wager);

    // Asked before ShowRows fills the row: only a row that was empty is scrolled to its first
    // block, so a later reply does not move the player from where he was.
    const bool wasEmpty = Blocks().empty();
    ShowRows(rooms, *card, [](SceneObject& shown, const RoomFromServerData& room) {
        shown.Get<RoomBlockParameters>()->SetRoomData(room);
    });
    Init();
    if (wasEmpty) SetScrollToElement(0);
    if (const Ref<BigBlockBehavior> block = CurrentCenteredElement())
        block->Object().Get<RoomBlockParameters>()->SetAsChosenRoom();
}
