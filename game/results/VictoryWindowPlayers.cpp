#include "game/results/VictoryWindowPlayers.h"

#include "engine/ui/Rows.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/match/Level.h"
#include "game/results/MatchResultPlayerView.h"
#include "game/table/MatchData.h"

void VictoryWindowPlayers::Fields(FieldList& f) {
    f("row", row);
    f.Action("PlayAgain", &VictoryWindowPlayers::PlayAgain);
    f.Action("Leave", &VictoryWindowPlayers::Leave);
}

void VictoryWindowPlayers::Setup(const std::vector<SimplePlayerInfo>& players) {
    const std::string& own = Services::Get<IDataService>()->Match().MyPlayerInfo().Id;
    bool isWinner = true;
    ShowRows(players, *row, [&](SceneObject& object, const SimplePlayerInfo& player) {
        object.Get<MatchResultPlayerView>()->Setup(player, player.Id == own, std::exchange(isWinner, false));
    });
}

void VictoryWindowPlayers::PlayAgain() {
    Level::I->InitPlayAgain(false);
}

void VictoryWindowPlayers::Leave() {
    MainManager::I->LocalLoadMainMenu();
}
