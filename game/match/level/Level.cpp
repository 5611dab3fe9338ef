/*
 * Ties a match to its surroundings: it finds the services and scene objects the rest of the class
 * works with, answers basic questions about the match, and connects server events to their
 * handlers. Little is stored here. The answers are worked out on each call from the records in the
 * data service, so they change as soon as those records do. Created has to run first, because the
 * other methods use its references unchecked.
 */
#include "game/match/level/Level.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GroupOpacity.h"
#include "game/ads/InterstitialService.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/hud/UIManager.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/net/NetworkService.h"
#include "game/scenery/EndlessTable.h"
#include "game/services/IRoutineService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

namespace {

constexpr int slowestFastTurn = 14; // seconds

}

void Level::Fields(FieldList& f) {
    f("baseGameUI", baseGameUI);
    f("boneTarget", boneTarget);
    f("playerUI", playerUI);
    f("playersContainer", playersContainer);
    f("playerTemplate", playerTemplate);
    f("haloTemplate", haloTemplate);
    f("boneArrow", boneArrow);
    f("endlessTable", endlessTable);
    f("opponentsUIContainer", opponentsUIContainer);
    f("CanvasOverlay", CanvasOverlay);
    f("aiLogicSetting", aiLogicSetting);
    f("targetHandPosition", targetHandPosition);
    f("handTargetOnTurn", handTargetOnTurn);
}

void Level::Created() {
    I = this;
    present = this;
    dataService = Services::Get<IDataService>();
    interstitialService = Services::Get<IInterstitialService>();
    networkService = Services::Get<NetworkService>();
    routineService = Services::Get<IRoutineService>();
    DynamicElementScript = Scenes::Find<DynamicElementsScript>(true);
    ScrollView3D = Scenes::Find<ScrollView3d>(true);
    // Inside the class the bare name means the member, so the leading :: is needed to reach the
    // type.
    UIManager = Scenes::Find<::UIManager>(true);
    BoneyardScript = Scenes::Find<::BoneyardScript>(true);
    TableScript = Scenes::Find<::TableScript>(true);
    CameraMain = Scenes::Find<Camera>();
}

// A message of the first match may have halted the game.
void Level::Destroyed() {
    Clock::SetScale(1);
    // The data service holds these records, so they would outlast the table; a match of any other
    // kind leaves them as they are.
    if (OfflineRoom().IsRobot || IsAllFive()) Match().Reset();
    Unsubscribe();
}

MatchData& Level::Match() const {
    return dataService->Match();
}

OfflineRoomData& Level::OfflineRoom() const {
    return dataService->OfflineRoom();
}

bool Level::IsAllFive() const {
    return OfflineRoom().DominoType() == DominoMatchType::AllFive;
}

// Tells the kind of match, not the state of the line: a server match whose connection breaks is
// still not offline.
bool Level::IsOffline() const {
    return !Match().IsNetworkGame;
}

// In a server match outside the tutorial, 14 seconds a turn is fast and 15 is not.
bool Level::IsFastMode() const {
    return !IsOffline() && Match().timer <= slowestFastTurn && !Match().isTutorial;
}

bool Level::IsCutOff() const {
    return !IsOffline() && (Situation::LostConnectionGame() || networkService->IsReturning());
}

LevelCameraMovement& Level::CameraMovement() const {
    return *CameraMain->Object().Get<LevelCameraMovement>();
}

// Throws when there is no such seat, as before the table is set up, when Players is empty.
PlayerBehavior& Level::CurrentPlayer() const {
    return *Players.at(static_cast<std::size_t>(Match().currentPlayerIndex));
}

PlayerBehavior& Level::MyPlayer() const {
    return *Players.at(static_cast<std::size_t>(Match().myPlayerIndex));
}

// To be asked before MyPlayer, which throws without a seat. An index of -1 turns into a huge
// unsigned number, so the one comparison rejects it too.
bool Level::CanGetMyPlayer() const {
    const auto seat = static_cast<std::size_t>(Match().myPlayerIndex);
    return seat < Players.size() && Players[seat];
}

// The winner's id stays empty until the match is decided; testing it first keeps at() from running
// on a list that may have no players yet.
bool Level::HasPlayerWon() const {
    const MatchData& match = Match();
    return !match.gameWinnerId.empty() &&
           match.players.at(static_cast<std::size_t>(match.myPlayerIndex)).Id == match.gameWinnerId;
}

void Level::ShowUI() {
    GroupOpacity& group = GroupOpacity::Of(*baseGameUI);
    group.opacity = 1;
    group.isInteractive = true;
}

// It goes on unseen: a match may be set up behind the bracket of its tournament.
void Level::HideUI() {
    GroupOpacity& group = GroupOpacity::Of(*baseGameUI);
    group.opacity = 0;
    // Opacity alone would leave unseen controls open to input.
    group.isInteractive = false;
}

// --- Who hears what

void Level::Subscribe() {
    // Dropping the old subscriptions first lets this be called again without a handler being
    // registered twice.
    Unsubscribe();
    NetworkService& network = *networkService;
    network.OnTurnStart.AddForNow(this, &Level::OnTurnStart);
    network.OnTurn.AddForNow(this, &Level::OnTurn);
    network.OnPass.AddForNow(this, &Level::OnPass);
    network.OnBoneBoneyardPick.AddForNow(this, &Level::OnBoneBoneyardPick);
    network.OnMatchEnd.AddForNow(this, &Level::OnMatchEnd);
    network.OnPlayerLeft.AddForNow(this, &Level::OnPlayerLeft);
    network.OnMissedTurn.AddForNow(this, &Level::OnMissedTurn);
    network.OnLeaverGotTableInfo.AddForNow(this, &Level::LeaverGotTableInfo);
    network.OnRoundStart.AddForNow(this, &Level::OnRoundStart);
    network.OnGameOver.AddForNow(this, &Level::ClearGameEnvironment);
    network.OnReplayRejected.AddForNow(this, &Level::ReplayRejected);
    // InitPlayAgain raises this event and then calls the handler directly as well. The second call
    // does nothing, since the first clears isSeekingMatch.
    network.OnRoomRefused.AddForNow(this, &Level::OnRoomRefused);
    network.OnReplayMatchStarted.AddForNow(this, &Level::ReplayMatchStarted);
    network.OnBadConnectionRegistered.AddForNow(this, &Level::ShowBadConnection);
    network.OnGoodConnectionRegistered.AddForNow(this, &Level::HideBadConnection);
    // Signing in does not end the waiting by itself: in a server match the handler returns early
    // while the game connection is still lost.
    network.OnSignInComplete.AddForNow(this, &Level::OnRecoverConnectionHandler);
    network.OnAnotherProfileUpdated.AddForNow(this, &Level::ShowProfile);
    Situation::OnLostConnectionMain.AddForNow(this, &Level::OnLostConnectionMainHandler);
    Situation::OnRecoverConnection.AddForNow(this, &Level::OnRecoverConnectionHandler);
    // Unlike a loss of the main line, which only shows the sign, this starts a countdown: the
    // cover comes after 5 seconds, the question 5 seconds later.
    Situation::OnLostConnectionGame.AddForNow(this, &Level::OnLostConnectionGameHandler);
}
