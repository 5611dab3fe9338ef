// What keeps a match on the server alive when the connection breaks or somebody leaves, and what leads from
// one match to the next.
#include "engine/scene/SceneObject.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/net/WebResponse.h"
#include "game/results/PlayAgain.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/IRoutineService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float secondsUntilCover = 5, secondsUntilQuestion = 5;
constexpr float secondsUntilReturn = 4, secondsUntilMissedMove = 2;
constexpr float secondsBeforeProfiles = 0.3f, secondsBetweenProfiles = 0.2f;

// A server may tell of a table with fewer players than have sat down.
std::size_t CountSeats(std::size_t seated, const MatchData& match) {
    return std::min(seated, match.players.size());
}

}

// --- A broken connection

void Level::ShowBadConnection() {
    DynamicElementScript->ShowBadConnection();
}

void Level::HideBadConnection() {
    DynamicElementScript->HideBadConnection();
}

void Level::OnLostConnectionMainHandler() {
    ShowBadConnection();
}

// On the results the hub alone speaks.
void Level::OnLostConnectionGameHandler() {
    if (IsOffline() || !Situation::IsInGame()) return;
    routineService->TryStopRoutine(gameSocketDisconnectionProcess);
    gameSocketDisconnectionProcess = routineService->StartRoutine(WaitForGameConnection());
}

// The sign at once, then a cover, and at last the question whether to go on waiting.
Routine Level::WaitForGameConnection() {
    const Ref<Level> self = this;
    ShowBadConnection();
    co_await Seconds(secondsUntilCover);
    if (self && Situation::LostConnectionGame() && Situation::IsInGame()) HoldPlayer();
}

void Level::HoldPlayer() {
    gameSocketDisconnectionProcess = routineService->StartRoutine(AskWhetherToWait());
}

Routine Level::AskWhetherToWait() {
    const Ref<Level> self = this;
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    dialogs->ShowLoading({.fullBlackCover = true, .showBack = false});
    co_await Seconds(secondsUntilQuestion);
    if (!self || !Situation::LostConnectionGame() || !Situation::IsInGame()) co_return;
    dialogs->CloseAllOpenDialogs();
    dialogs->ShowNoInternetDialogRetry({&*self, &Level::HoldPlayer},
                                       {&*self, [self] {
                                            self->networkService->goOfflineAfterGameMiss = true;
                                            MainManager::I->LocalLoadMainMenu();
                                        }});
}

// The main line alone does not bring the table back.
void Level::OnRecoverConnectionHandler() {
    if (!IsOffline() && Situation::LostConnectionGame()) return;
    routineService->TryStopRoutine(gameSocketDisconnectionProcess);
    IsReconnecting = false;
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    HideBadConnection();
}

// --- A missed turn: the server has played, and the player comes back to the table as it is now

void Level::OnMissedTurn() {
    if (Situation::PresentState() == GameState::Victory) return;
    Match().EndTurn();
    StopDrawing();
    if (CanGetMyPlayer()) {
        MyPlayer().OnMissTurn();
        MyPlayer().UIData->StopUiEffects();
    }
    Services::Get<ILoadingCoverService>()->Show(true, &Situation::IsInGame);
    CallLater(secondsUntilMissedMove, &Level::ShowMissedTurn);
    if (IsReconnecting) return;
    IsReconnecting = true;
    opponentsUIContainer->SetAllToNormal();
    Start(ReconnectDelay());
}

Routine Level::ReconnectDelay() {
    co_await Seconds(secondsUntilReturn);
    networkService->ReturnToMissedGame();
    AnalyticsManager::MatchReconnectEvent();
}

void Level::ShowMissedTurn() {
    if (!IsReconnecting) Services::Get<ILoadingCoverService>()->Hide(0);
    DialogManager::Instance->ShowMissMoveDialog({});
}

// --- The other players

void Level::OnPlayerLeft(const SimplePlayerInfo& leaverInfo) {
    const GameState state = Situation::PresentState();
    if (state == GameState::Victory || (leaverInfo.isRobot && state == GameState::Game)) return;
    for (std::size_t seat = 0; seat < CountSeats(Players.size(), Match()); ++seat) {
        SimplePlayerInfo& player = Match().players[seat];
        if (player.Id != leaverInfo.Id) continue;
        player.isDisconnected = true; // so that he stays away when the next turn begins
        Players[seat]->SetLeaverAvatar();
    }
}

void Level::ShowProfile(const ProfileInfoServer& profile) {
    for (std::size_t seat = 0; seat < CountSeats(Players.size(), Match()); ++seat) {
        SimplePlayerInfo& player = Match().players[seat];
        if (player.Id != profile.userId) continue;
        player.level = profile.level;
        player.SetDominoChips(profile.dominoChipsAmount);
        Players[seat]->UIData->InitAnotherPlayerInfo(profile);
    }
}

Routine Level::GetPlayersProfileInfo() {
    co_await Seconds(secondsBeforeProfiles);
    for (std::size_t seat = 0; seat < CountSeats(Players.size(), Match()); ++seat) {
        const Ref<PlayerUI> panel = Players[seat]->UIData;
        if (!panel || panel->IsInitFullInfo) continue;
        const Callback<const WebResponse&> show(
            &*panel, [panel](const WebResponse& reply) { panel->InitPlayerInfo(reply); });
        if (Match().IsMyPlayer(static_cast<int>(seat))) {
            networkService->UpdateProfile(show);
        } else {
            networkService->RequestProfileInfo(Match().players[seat].Id, show);
        }
        co_await Seconds(secondsBetweenProfiles);
    }
}

// --- Another match

// In the same room, with whoever is there.
void Level::InitPlayAgain(bool) {
    if (IsOffline()) return ResetGame(true);
    isSeekingMatch = true;
    if (Situation::LostConnectionMain()) {
        DialogManager::Instance->ShowNoInternetDialog();
        networkService->OnRoomRefused.Raise();
        return OnRoomRefused(); // if the table does not listen yet
    }
    MatchStartConfig::Last(*dataService).PlayAgain().Begin(*dataService);
    networkService->DisposeGameSocket(0);
    DialogManager::Instance->ShowLoading({.showBack = false});
    const auto seekPlayers = [this] {
        isSeekingMatch = false;
        DialogManager::Instance->HideLoading();
        OpenMatchmaking(dataService->Room());
        Clear();
        if (VictoryScreen) VictoryScreen->Destroy();
    };
    networkService->ChooseRoom({this, seekPlayers});
}

// The results lead on from here. Where there are none, he goes to the menu. If only the answer was lost, the
// server may have a table for him all the same, and calls him.
void Level::OnRoomRefused() {
    if (!std::exchange(isSeekingMatch, false)) return;
    networkService->StopSeeking();
    if (!VictoryScreen) MainManager::ReturnFromMatch();
}

// With the same players, if they want to.
void Level::InitReplay() {
    if (Situation::LostConnectionGame()) return;
    MatchStartConfig::Last(*dataService).Rematch().Begin(*dataService);
    OpenMatchmaking(dataService->Room());
    Matchmaking().InitReplay();
    networkService->GameJoinOnReplay();
    Clear();
    if (VictoryScreen) VictoryScreen->Destroy();
}

void Level::ReplayMatchStarted() {}

// Unless he has not asked for it, and still looks at the results.
void Level::ReplayRejected(const std::string& userId) {
    if (VictoryScreen || !DialogManager::Instance) return;
    DialogManager::Instance->matchmakingWindowA->HideWindow();
    const std::vector<SimplePlayerInfo>& players = Match().players;
    const auto player = std::ranges::find(players, userId, &SimplePlayerInfo::Id);
    const std::string name =
        player != players.end() ? PlayerData::FullName(player->FirstName(), player->lastName) : "Opponent";
    // The table is cleared, so only the menu is left to whoever does not go on.
    const Callback<> leave([] { MainManager::ReturnFromMatch(); });
    const bool hasMoney =
        dataService->User().CheckMoney(CurrencyType::DominoChips, dataService->Room().wager);
    DialogManager::Instance->ShowRematchOfferRejected(
        name, {this, [=] { PlayAgain::InitPlayAgain(leave, true, hasMoney); }}, leave);
}
