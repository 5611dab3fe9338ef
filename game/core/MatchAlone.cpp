/*
 * Turns a name such as "draw-4" into a match and takes the game to the table without a stop in the
 * menu. Parse gives the kind of match, and Begin follows one of two ways. Online it signs in,
 * chooses a room and lets the hub load the scene; against bots it stops the hub's routines and
 * does the loading itself. On both ways the MatchStartConfig is begun before the scene is loaded,
 * and hasBegun is completed last.
 */
#include "game/core/MatchAlone.h"

#include "engine/scene/Scenes.h"
#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/core/ViewAlone.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/level/Level.h"
#include "game/services/Constants.h"
#include "game/services/ILoadingCoverService.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"

#include <array>

namespace {

struct Name {
    std::string_view name;
    DominoMatchType game;
    bool isOnline = false;
};
constexpr std::array games = {
    Name{"all-fives-", DominoMatchType::AllFive},
    Name{"draw-", DominoMatchType::Draw},
    Name{"block-", DominoMatchType::Block},
    Name{"online-", DominoMatchType::AllFive, true},
};

constexpr float secondsOfCover = 1; // until it is gone, and all can be seen from the deal on

void SitDownWithBots(MainManager& hub, const MatchAlone& match) {
    IDataService& data = *hub.dataService;
    if (data.Player().firstName.empty()) data.Player().firstName = "Player";
    MatchStartConfig::Alone(match.game, match.players).Begin(data);
}

// The first of the server's rooms, which costs nothing.
void ChooseServerRoom(MainManager& hub, int players) {
    IDataService& data = *hub.dataService;
    data.RoomsCollection().SetPlayerCount(players);
    const RoomFromServerData& first = data.RoomsCollection().CurrentRoomFromServerData().at(0);
    MatchStartConfig::Room(first, DominoMatchType::AllFive).Begin(data);
}

}

std::optional<MatchAlone> MatchAlone::Parse(std::string_view name) {
    for (const Name& known : games) {
        // "draw-4" matches "draw-" and leaves "4", which gives Draw for four. "draw-3" matches
        // too, but its count is refused and no other prefix fits, so the result is empty.
        if (!name.starts_with(known.name)) continue;
        const std::string_view players = name.substr(known.name.size());
        if (players == "2" || players == "4")
            return MatchAlone{known.game, players == "2" ? 2 : 4, known.isOnline};
    }
    return std::nullopt;
}

Routine MatchAlone::Begin(MatchAlone match, AsyncResult<> hasBegun) {
    if (match.isOnline) {
        co_await ViewAlone::SignIn({});
        MainManager& hub = *MainManager::I;
        DialogManager::Instance->CloseAllOpenDialogs(); // the menu's news
        ChooseServerRoom(hub, match.players);
        hub.LoadGameScene(hub.dataService->Room(), false);
        co_await Until([] { return MainManager::PresentState() == GameState::Game; });
        hasBegun.Complete();
        co_return;
    }
    // The hub and the dialogs may not be there yet when the game has only just begun.
    co_await Until([] { return MainManager::I && DialogManager::Instance; });
    const Ref<MainManager> hub = MainManager::I;
    hub->StopAllRoutines(); // they lead to the menu
    SitDownWithBots(*hub, match);
    co_await Scenes::Load(Constants::SceneName::Match);
    // The hub's own way into a match is not used here, so its state has to be set by hand.
    hub->SetState(GameState::Game);
    hub->LoadingCoverService().Hide(0);
    co_await Seconds(secondsOfCover);
    Level::I->InitLevel();
    hasBegun.Complete();
}
