#include "game/menu/RoomBigBlocksGrid.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/RoomData.h"
#include "game/data/RoomsCollection.h"

void RoomBigBlocksGrid::SetSelectedRoom(const RoomData& data) {
    Services::Get<IDataService>()->RoomsCollection().SetPlayerCount(data.PlayersMax());
}
