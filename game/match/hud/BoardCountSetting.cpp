/*
 * Shows or hides two counters of the GameInfoUI on the same object, by the type of the offline
 * room's game and the player's setting.
 */
#include "game/match/hud/BoardCountSetting.h"

#include "engine/scene/SceneObject.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/GameInfoUI.h"
#include "game/services/Services.h"

void BoardCountSetting::ActivateBoardCount() const {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const DominoMatchType game = dataService->OfflineRoom().DominoType();
    const bool isWanted = dataService->Settings().General.IsBoardCount();
    // GameInfoUI must have been created by now, as its Created() finds both texts.
    GameInfoUI& counters = *Object().Get<GameInfoUI>();
    counters.Show(counters.BoneyardCount, game != DominoMatchType::Block);
    counters.Show(counters.BoardCount, game == DominoMatchType::AllFive && isWanted);
}
