/*
 * Both calls only pass a number of players on to the shared rooms collection, taken from the
 * room's maximum or from the promotion; nothing is kept here.
 */
#include "game/menu/RoomBigBlocksGrid.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/RoomData.h"
#include "game/data/RoomsCollection.h"
#include "game/social/RoomPromotionInfo.h"

void RoomBigBlocksGrid::SetSelectedRoom(const RoomData& data) {
    Services::Get<IDataService>()->RoomsCollection().SetPlayerCount(data.PlayersMax());
}

void RoomBigBlocksGrid::SetScrollToRoom(const RoomPromotionInfo& wanted) {
    Services::Get<IDataService>()->RoomsCollection().SetPlayerCount(wanted.playerCount);
}
