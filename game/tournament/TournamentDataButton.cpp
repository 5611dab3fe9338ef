/*
 * Turns a press on a tournament's block into the start of its game scene. Two checks come first,
 * chips and then connection, and each ends the press with a dialog or an offer; nothing is changed
 * until both have passed.
 */
#include "game/tournament/TournamentDataButton.h"

#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/services/Services.h"
#include "game/store/upsells/LowChips.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/DialogManager.h"
#include "game/ui/theme/ColorfulUIData.h"

void TournamentDataButton::Press() {
    IDataService& data = *Services::Get<IDataService>();
    const RoomFromServerData& offered = roomBlock->Room();
    if (!data.User().CheckMoney(CurrencyType::DominoChips, offered.wager))
        return OfferChipsForRoom(offered.wager);
    if (MainManager::LostConnectionMain()) return DialogManager::Instance->ShowNoInternetDialog();

    roomBlock->Block()->areButtonsBlocked = true;
    DialogManager::Instance->ShowLoading({.fullBlackCover = true});
    // The old match is cleared before Begin sets up the new one, and the scene is loaded last,
    // with the room as it stands in the data after Begin.
    data.Match().Reset();
    MatchStartConfig::Tournament(offered).Begin(data);
    ColorfulUIData::I->SetRoomColors(offered.name);
    MainManager::I->LoadGameSceneTournament(data.Room());
}
