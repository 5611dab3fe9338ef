// Whose turn it is, and what he can do.
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1820.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/bots/AILogic.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/OpponentUI.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/match/tutorial/TutorialGame.h"
#include "game/net/NetworkService.h"
#include "game/net/WebResponse.h"
#include "game/table/MatchData.h"
#include "game/table/Opening.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/LoadingCover.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("Level");

constexpr float secondsBeforeRound = 0.2f;
constexpr int longestThought = 6; // seconds of a bot in a room of Draw or Block
constexpr float drawSeconds = 0.8f, fastDrawSeconds = 0.3f;
constexpr float drawMessageSeconds = 0.3f;
// OnPutBoneResponseHandler compares the server's message with this whole text, so one differing
// character makes it miss.
constexpr std::string_view ignoredMove = "response to putBone. This putBone ignored";

// Null when the seat has no UIData or its object carries no OpponentUI, so callers test the result
// before they use it.
Ref<OpponentUI> OpponentPanel(const PlayerBehavior& player) {
    return player.UIData ? player.UIData->Object().Get<OpponentUI>() : nullptr;
}

}

// --- The first turn of a round

// The winner of the last round opens the next one. In a new match, and in Draw and Block always, it is
// whoever holds the highest double.
Routine Level::FindFirstStep() {
    if (tutorialGame) co_await tutorialGame->Welcome();
    co_await Seconds(secondsBeforeRound);
    if (Match().isNew || !IsAllFive()) {
        ChooseFirstStep();
        co_return;
    }
    const std::vector<SimplePlayerInfo>& players = Match().players;
    const auto winner = std::ranges::find(players, Match().roundWinnerId, &SimplePlayerInfo::Id);
    // The seat is the winner's position in the list: the third player gets 2. If no player carries
    // that id, seat 0 opens.
    OnTurnStart(winner != players.end() ? static_cast<int>(winner - players.begin()) : 0);
}

// Starts the turn by itself, without OnTurnStart: it finds the opening seat, blocks what may not
// open, highlights the seat and sets a bot going. On a seat without an AILogic the move is left to
// the player.
void Level::ChooseFirstStep() {
    MatchData& match = Match();
    const Opening opening = Opening::Find(match.players);
    logger.Debug("max value: {} {}", opening.seat, opening.bone.ToString());

    match.BeginTurn(opening.seat);
    match.gameWinnerId.clear();
    match.roundWinnerId.clear();
    PlayerBehavior& player = CurrentPlayer();
    // Blocks are lifted first and then set afresh. With 6-6 as the opening tile, a hand of 6-6,
    // 6-3 and 2-2 keeps 6-6 free; if the opening tile is no double, the whole hand stays free.
    player.UnblockBones();
    if (opening.bone.IsDouble()) {
        for (const Ref<SimpleBone>& tile : player.simpleBones) {
            if (tile->bone != opening.bone) tile->BlockBone();
        }
    }
    if (tutorialGame) {
        OnPhraseReset.Raise();
        tutorialGame->NextPhrase(false);
        ShowOnlyMove();
    }
    opponentsUIContainer->Highlight(1, opening.seat);
    const Ref<AILogic> bot = player.Object().Get<AILogic>();
    if (!bot) return;
    if (opening.bone.IsDouble()) {
        bot->PickTheBone(TableBoneDescription(opening.bone)); // he may not choose either
    } else {
        bot->StartMove({}, 0);
    }
}

// Where there is a choice, it is the player's.
void Level::ShowOnlyMove() {
    // A copy, since the erase would otherwise take tiles out of the hand itself. With none left,
    // or several, no arrow appears.
    std::vector<Ref<SimpleBone>> playable = MyPlayer().simpleBones;
    std::erase_if(playable, [](const Ref<SimpleBone>& tile) { return !tile->CanBeLaid(); });
    if (playable.size() == 1) boneArrow->Create(&playable.front()->Object());
}

// Reached on the player's own turn with an empty line. In a new match he has to open with his
// highest double: of 5-5, 2-2 and 5-1 he can lay 5-5. Otherwise, or without a double, the whole
// hand stays free.
void Level::CheckFirstMove() {
    PlayerBehavior& player = MyPlayer();
    player.UnblockBones();
    const Bone highest = Match().MyPlayerInfo().GetMaxDouble();
    if (!Match().isNew || !highest.IsValid()) return;
    for (const Ref<SimpleBone>& tile : player.simpleBones) {
        if (tile->bone != highest) tile->BlockBone();
    }
}

// --- Every turn

void Level::OnTurnStart(int index) {
    MatchData& match = Match();
    logger.Debug("Turn Started: {} - {}", index, match.nowTurnBy);
    if (hasEnded || !CanGetMyPlayer()) return;
    IsNetworkGameStarted = !IsOffline();
    // Comes before CurrentPlayer and IsMyTurn are asked below, since they have to answer for the
    // new seat.
    match.BeginTurn(index);
    if (DialogManager::Instance && DialogManager::Instance->IsLoading())
        DialogManager::Instance->HideLoading();

    // Comes before the boneyard leaves the table: a draw still running could send one more tile
    // flying.
    StopDrawing();
    BoneyardScript->MoveFromTable();
    MoveBoneHand(false, false);
    PlayerBehavior::ResetAllFlyingBones();
    // Players and match.players share the seat number, so match.players has to be at least as
    // long.
    for (std::size_t seat = 0; seat < Players.size(); ++seat) {
        if (const Ref<OpponentUI> panel = OpponentPanel(*Players[seat])) panel->HideDrawBoneMessage();
        if (match.players[seat].isDisconnected) {
            Players[seat]->SetLeaverAvatar();
        } else {
            Players[seat]->SetDefaultAvatar();
        }
    }
    opponentsUIContainer->Highlight(1, index);
    turnTimeStart = Clock::RealTime();
    if (!match.IsMyTurn()) {
        MyPlayer().BlockBones();
        const Ref<OpponentUI> panel = OpponentPanel(CurrentPlayer());
        const bool hasToDraw = !CurrentPlayer().HasAcceptableBones() && !IsBoneyardEmpty();
        if (hasToDraw && !match.table.Train().empty() && panel) panel->ShowDrawBoneMessage();
        if (IsOffline()) StartBot();
    } else if (match.table.Train().empty()) {
        CheckFirstMove();
    } else {
        CheckPossibleBones(match.myPlayerIndex, false);
    }
}

void Level::StartBot() {
    if (tutorialGame) return tutorialGame->NextMove();
    const Ref<AILogic> bot = CurrentPlayer().Object().Get<AILogic>();
    // Range leaves out its upper end, hence the + 1: a thinking bot takes 1 to 6 whole seconds. In
    // All Fives, or in a room with IsRobot, the delay is 0.
    const bool thinks = !IsAllFive() && !OfflineRoom().IsRobot;
    if (bot) bot->StartMove({}, thinks ? static_cast<float>(Random::Range(1, longestThought + 1)) : 0);
}

// Frees the tiles that fit and blocks the rest. If none fits, an empty boneyard means a pass;
// otherwise the local player draws, through AutomaticPickFromBoneyard or by his own hand from the
// tiles moved to the table.
void Level::CheckPossibleBones(int playerIndex, bool isGameRestore) {
    TableScript->SetFreeNumbers(Match().table.GetFreeValues());
    PlayerBehavior& player = *Players.at(static_cast<std::size_t>(playerIndex));
    player.UnblockBones();
    bool canPlay = false;
    for (const Ref<SimpleBone>& tile : player.simpleBones) {
        if (tile->CheckAcceptable()) {
            canPlay = true;
        } else {
            tile->BlockBoneInHand();
        }
    }
    if (canPlay && tutorialGame) ShowOnlyMove();
    if (canPlay) return;
    if (IsBoneyardEmpty()) {
        logger.Debug("Have To Pass");
        return player.Pass();
    }
    logger.Debug("Have To Go To The Boneyard");
    if (!Match().IsMyPlayer(playerIndex)) return;
    BoneyardScript->SetPlayerDraws(true);
    if (dataService->Settings().General.IsAutomaticDraw() || IsFastMode()) {
        drawing = Start(AutomaticPickFromBoneyard());
    } else if (isGameRestore) {
        BoneyardScript->MoveToTableImmediately();
    } else {
        BoneyardScript->MoveToTable();
    }
}

bool Level::IsBoneyardEmpty() const {
    return Match().IsBoneyardEmpty();
}

// Until a tile fits, even if the player lays it at once. If none does, the last one that arrives makes him
// pass.
Routine Level::AutomaticPickFromBoneyard() {
    const LoadingCover cover({.showBack = false, .showAutoDraw = true});
    while (Match().HasToDraw(Match().myPlayerIndex) && !BoneyardBones.empty()) {
        // A lost connection holds up the next pick, not one already in flight.
        co_await While([this] { return IsCutOff(); });
        const Ref<SimpleBone> tile =
            BoneyardBones[static_cast<std::size_t>(Random::Range(0, static_cast<int>(BoneyardBones.size())))];
        tile->JumpFromTheBoneyard();
        // HasToDraw is asked again once this tile has landed and the pause is over, so tiles come
        // one by one, with 0.8 seconds between them, or 0.3 in fast mode.
        co_await While([=] { return tile->IsFlying(); });
        co_await Seconds(IsFastMode() ? fastDrawSeconds : drawSeconds);
    }
}

// His time may have run out meanwhile.
void Level::StopDrawing() {
    Stop(drawing);
    BoneyardScript->SetPlayerDraws(false);
}

// --- The player's move

bool Level::IsOpenForMoves() const {
    return !IsRebuildingTable && !IsCutOff() && Situation::PresentState() == GameState::Game;
}

// Turns a drop near a halo into a move. The move is checked, recorded in the match, shown as a
// flight and processed; online it goes to the server last, so the table does not wait for the
// reply.
void Level::MakeCurrentMove(Ref<HaloScript> nearestHalo, SimpleBone& simpleBone) {
    if (!nearestHalo || !nearestHalo->possiblePosition) return;
    MatchData& match = Match();
    TableBoneDescription position = *nearestHalo->possiblePosition;
    position.Normalize();
    if (!IsOpenForMoves() || !match.MayLayAt(match.myPlayerIndex, position)) {
        TableScript->RemoveHalos();
        return simpleBone.LetGo();
    }
    // Comes before AddTurn and ProcessTurn, while the line is still empty: that is how an opening
    // 6-6 is told from a later one.
    SendAnaliticTurnEvent(match.isNew && match.table.Train().empty() && simpleBone.bone.IsBone(6, 6));
    CurrentPlayer().BlockOtherBones(simpleBone);
    BoneyardScript->SetPlayerDraws(false);
    const GameplayConstants& constants = dataService->Settings().GameplayConstants;
    TurnDescription move = IsAllFive() ? match.AddTurn(position, WinPoints, constants)
                                       : match.AddTurnDraw(position, WinPoints, constants);
    if (!IsOffline()) move.token = StoredAccount::GetToken();
    // Kept from before ProcessTurn, so that the test at the end is about the turn just made even
    // if the match has moved on.
    const bool isOnlineTurn = !IsOffline() && match.IsMyTurn();
    CurrentPlayer().UIData->StopHaloTimer();
    simpleBone.FlyToNearestHalo(*nearestHalo);
    match.ProcessTurn(move);
    if (isOnlineTurn) networkService->PutBoneNetwork(move, {this, &Level::OnPutBoneResponseHandler});
}

// How long he has thought.
void Level::SendAnaliticTurnEvent(bool isFirstDoubleSix) const {
    if (IsOffline() || !Match().IsMyTurn()) return;
    const RoomData& room = dataService->Room();
    AnalyticsManager::DoTurn(Clock::RealTime() - turnTimeStart, room.GetCurrentRoomId(), room.SceneType,
                             isFirstDoubleSix);
}

// Whether a tile lies that the server has not answered, the table tells: with a new line by itself, else he
// asks.
void Level::OnPutBoneResponseHandler(const WebResponse& response) {
    if (response.result == WebResponseResult::Timeout) networkService->ReturnToMissedGame();
    if (response.IsUnanswered()) return;
    // The text is compared besides IsOk, as a reply that is ok by status can still say that the
    // move was ignored.
    const bool isIgnored = Json::Parse(response.text)["message"].Text() == ignoredMove;
    if (!response.IsOk() || isIgnored) networkService->ActivateTableInfoAwaiting();
}

// --- What others do, as the server tells it

void Level::OnTurn(const TurnDescription& turnDescription) {
    OnPhraseReset.Raise();
    if (!CanGetMyPlayer()) return;
    IsNetworkGameStarted = true;
    // A seat out of range throws here; a negative index becomes a huge one by the cast and throws
    // too.
    PlayerBehavior& mover = *Players.at(static_cast<std::size_t>(turnDescription.index));
    mover.UIData->StopHaloTimer();
    mover.PutTableBone(turnDescription.tableBone);
}

void Level::OnBoneBoneyardPick(const Bone& bone) {
    if (!CanGetMyPlayer()) return;
    IsNetworkGameStarted = true;
    PlayerBehavior& player = CurrentPlayer();
    // Comes first so that HasAcceptableBones below counts the new tile. As long as nothing fits
    // and tiles are left, an opponent has to draw again and his message stays; else it goes after
    // 0.3 seconds.
    player.OnBoneBoneyardPick(bone);
    if (Match().IsMyTurn() || (!player.HasAcceptableBones() && !IsBoneyardEmpty())) return;
    if (const Ref<OpponentUI> panel = OpponentPanel(player)) {
        panel->CallLater(drawMessageSeconds, &OpponentUI::HideDrawBoneMessage);
    }
}

void Level::OnPass() {
    if (!CanGetMyPlayer()) return;
    Match().EndTurn();
    // CurrentPlayer is still the one who passed: the seat moves on in StartNextTurn.
    CurrentPlayer().BlockBones();
    CurrentPlayer().UIData->StopHaloTimer();
    Start(DoShowPass());
    PlayerBehavior::ResetAllFlyingBones();
}

Routine Level::DoShowPass() {
    co_await While([this] { return DynamicElementScript->IsAnimationPlaying(); });
    DynamicElementScript->ShowBigTextBlockAnimation(DynamicElementsScript::EndTurnState::PassBlock);
}

void Level::GoOnAfterPass() {
    Start(StartNextTurn());
}

Routine Level::StartNextTurn() {
    co_await NextFrame(); // in which the banner comes
    co_await While([this] { return DynamicElementScript->IsAnimationPlaying(); });
    Match().SetNextPlayerIndex();
    OnTurnStart(Match().currentPlayerIndex);
}

// --- The time for a turn without the server

float Level::SetOfflineTimer() {
    OnPhraseReset.Raise();
    const GameplayConstants& constants = dataService->Settings().GameplayConstants;
    if (PW1820_IncreaseTheTurnTimerForNewUsers(*dataService).Condition()) {
        return static_cast<float>(constants.BeforeTenthLevelTimer);
    }
    switch (OfflineRoom().Difficulty) {
    case Difficulty::Easy: return static_cast<float>(constants.EasyBotTimer);
    case Difficulty::Medium: return static_cast<float>(constants.MediumBotTimer);
    case Difficulty::Guru: return static_cast<float>(constants.GuruBotTimer);
    default: return 0;
    }
}

void Level::DisableTimeoutParticles() {
    if (!Players.empty()) CurrentPlayer().UIData->DisableTimeoutParticles();
}
