#include "game/tournament/TournamentDataButton.h"

#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/services/Services.h"
#include "game/store/upsells/LowChips.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/theme/ColorfulUIData.h"

namespace {

// Kept on the device too, so that a player whose game was killed finds back.
void TakeTournament(IDataService& data, const RoomFromServerData& offered) {
    RoomData& room = data.Room();
    room.SetValues(RoomData(data));
    TakeRoom(room, offered);
    room.isTournament = true;
    RoomData::SaveRoomSampleData(room);

    ChooseRoomData& chosen = data.RoomsCollection().chooseRoomData;
    chosen = ChooseRoomData();
    chosen.isFast = true;
    chosen.SetTemplateId(offered._id);
}

}

void TournamentDataButton::Press() {
    IDataService& data = *Services::Get<IDataService>();
    const RoomFromServerData& offered = roomBlock->Room();
    if (!data.User().CheckMoney(CurrencyType::DominoChips, offered.wager))
        return OfferChipsForRoom(offered.wager);
    if (MainManager::LostConnectionMain()) return DialogManager::Instance->ShowNoInternetDialog();

    roomBlock->Block()->areButtonsBlocked = true;
    DialogManager::Instance->ShowLoading({.fullBlackCover = true});
    data.Match().Reset();
    TakeTournament(data, offered);
    ColorfulUIData::I->SetRoomColors(offered.name);
    MainManager::I->LoadGameSceneTournament(data.Room());
}
