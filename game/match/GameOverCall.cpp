/*
 * Turns three notices of the network service into dialogs, and the player's answer into a replay
 * or the way to the menu. Both ways dispose of the game socket before going on. It also listens
 * for the match scene being unloaded, to close questions that belong to that match.
 */
#include "game/match/GameOverCall.h"

#include "engine/scene/Scenes.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/net/NetworkService.h"
#include "game/results/PlayAgain.h"
#include "game/services/Constants.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

void GameOverCall::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    Scenes::OnUnloaded.Add(this, &GameOverCall::OnSceneUnloadedHandler);
    // Without a network service only the unload handler above is in place, and none of the dialogs
    // is ever asked for.
    if (!networkService) return;
    networkService->OnRoomNotFound.Add(this, &GameOverCall::OnMatchEndedHandler);
    networkService->OnOversleptTwoTurns.Add(this, &GameOverCall::OnOversleptTwoTurnsHandler);
    networkService->OnOpponentLeftRoomToEarly.Add(this, &GameOverCall::OnOpponentLeftRoomToEarlyHandler);
}

void GameOverCall::OnMatchEndedHandler() {
    DialogManager::Instance->ShowMatchEndedDialog({this, &GameOverCall::Replay},
                                                  {this, &GameOverCall::CancelAndReturnToMainMenu});
}

void GameOverCall::OnOversleptTwoTurnsHandler() {
    DialogManager::Instance->ShowOversleptTwoTurnsDialog({this, &GameOverCall::Replay},
                                                         {this, &GameOverCall::CancelAndReturnToMainMenu});
}

void GameOverCall::OnOpponentLeftRoomToEarlyHandler() {
    // There is a single answer here, and it leads to the menu; no replay is offered.
    DialogManager::Instance->ShowOpponentLeftRoomTooEarlyDialog({this, &GameOverCall::ReturnToMainMenu});
}

void GameOverCall::OnSceneUnloadedHandler(const std::string& scene) {
    if (scene != Constants::SceneName::Match || !DialogManager::Instance) return;
    // Only the two dialogs that offer a replay are closed here.
    for (const auto question : {UniversalDialogType::MatchEnded, UniversalDialogType::OversleptTwoTurns})
        DialogManager::Instance->HideOpenedDialog(question);
}

// Into a tournament there is no way but from the menu.
void GameOverCall::Replay() {
    if (dataService->Room().isTournament) return CancelAndReturnToMainMenu();
    networkService->DisposeGameSocket(0);
    DialogManager::Instance->DisableHighPriorityDialog();
    // Tells the next step whether the chips cover this room's wager, as the new match is for the
    // same room.
    const bool hasMoney =
        dataService->User().CheckMoney(CurrencyType::DominoChips, dataService->Room().wager);
    PlayAgain::InitPlayAgain({this, &GameOverCall::ReturnToMainMenu}, true, hasMoney);
}

void GameOverCall::CancelAndReturnToMainMenu() {
    ReturnToMainMenu();
}

void GameOverCall::ReturnToMainMenu() {
    // Done on the way out to the menu only; a replay does not reset it unless it ends up here
    // through its callback or a tournament.
    PW1916_XpEarnedCondition(dataService->Player()).ResetXpBefore();
    networkService->DisposeGameSocket(0);
    MainManager::ReturnFromMatch();
}
