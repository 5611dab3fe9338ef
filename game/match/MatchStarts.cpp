#include "game/match/MatchStarts.h"

#include "engine/scene/Scenes.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/TournamentData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/level/Level.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/net/NetworkService.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/DialogBack.h"
#include "game/ui/theme/BlinkAnimation.h"

MatchStarts::MatchStarts(NetworkService& network, Ref<IDataService> dataService)
    : network(network),
      dataService(dataService) {
    network.OnReplayMatchStarted.Add(this, &MatchStarts::StartRevengeMatch);
    network.OnTournamentMatchStart.Add(this, &MatchStarts::StartTournamentMatch);
    network.OnTournamentMatchEnd.Add(this, &MatchStarts::ShowTournament);
}

void MatchStarts::ShowTournament(bool hasWon) {
    if (hasWon) {
        ShowTournamentScreenInMenu();
    } else {
        ShowTournamentInfo();
    }
}

// Not for a player who is on his way out. The first turn waits until he has seen his opponent.
Routine MatchStarts::BeginTournamentMatch() {
    if (!Situation::HasTable()) co_return;
    network.returningToMatchFromStart = false;
    Level::I->DynamicElementScript->EnableUI();
    Level::I->InitStartData();
    Level::I->ResetGame(true);
    co_await NextFrame();
    network.OnMatchStart.Raise(true, false);
    dataService->Tournament().IsTournamentInitialized = true;
    Situation::SetState(GameState::Game);
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    const Ref<MatchmakingWindow> opponent = dialogs ? dialogs->matchmakingWindowA : nullptr;
    co_await While([=] { return opponent && opponent->IsActive(); });
    network.ReadyToStartGame();
}

// The stakes fly to the cup before the tiles are dealt, if they have not done so while others were sought.
Routine MatchStarts::BeginRevengeMatch() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    const Ref<MatchmakingWindow> window = dialogs ? dialogs->matchmakingWindowA : nullptr;
    if (const Ref<MatchmakingWindowTab> tab = window ? window->currentTab : nullptr) {
        window->matchStart = true;
        tab->HideCrossButton();
        tab->cup->Pulse();
        if (!tab->haveStakesFlown) tab->PlayChipsAnimation();
        co_await While([=] { return tab && tab->isCurrencyMoving; });
    }
    if (window) window->HideWindow();

    if (dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive) {
        Level::I->InitStartData();
    } else {
        Level::I->InitStartDataDraw();
    }
    co_await NextFrame();
    Level::I->ResetGame(true);
}

// Over the cleared table, which first goes dark. Who has come back to the bracket only to hear how his match
// has ended sees a new one.
Routine MatchStarts::OpenTournamentInfo() {
    if (const Ref<DialogManager> dialogs = DialogManager::Instance) {
        dialogs->ShowLoading({.fullBlackCover = true});
        dialogs->matchmakingWindowA->HideWindow();
    }
    if (Scenes::IsLoaded("TournamentInfo")) co_await Scenes::Remove("TournamentInfo");
    co_await RealSeconds(DialogBack::secondsIn);
    if (!Situation::HasTable()) co_return;
    Level::I->Clear();
    co_await Scenes::Add("TournamentInfo");
    network.TournamentDataTableHandler();
}

Routine MatchStarts::ShowTournamentWin() {
    co_await OpenTournamentInfo();
    network.OnTournamentWin.Raise();
}
