// How a round ends, and how the match does.
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Box.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/IPhone.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW2591.h"
#include "game/data/conditions/PW2854.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/bots/AILogic.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/menu/rooms/MatchRunner.h"
#include "game/net/NetworkService.h"
#include "game/scenery/ScoreParticlesFactory.h"
#include "game/services/Services.h"
#include "game/social/reminders/NotificationManager.h"
#include "game/table/IResultsWindow.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int prizeWithoutBet = 100;

constexpr float BonesFlightToTableDelay = 0.07f; // between the tiles of a hand that is laid open
constexpr float handSeconds = 0.8f, sparksDelay = 0.3f, starsDelay = 0.5f;
constexpr float countSeconds = 0.5f; // in which the points can be read
constexpr float tableDepth = 12;     // below the camera
constexpr float belowPanel = 0.15f;  // of an opponent, between it and his tiles

}

// --- The end of a round

Routine Level::OnRoundEnd() {
    // Runs in a fixed order: the tiles are shown and counted, then the summary or the ad comes,
    // and only then is the bonus added and the winner of the match sought.
    co_await Seconds(dataService->Settings().GameplayConstants.BigBlockShowTime);
    if (MainManager::I && !MainManager::I->IsInGame()) co_return; // he has been signed out
    co_await ShowEndRoundAnimations();
    const AsyncResult<bool> bonus;
    co_await ShowSomeAdvertisement(bonus);
    if (!IsOffline()) co_return; // the server goes on

    MatchData& match = Match();
    const PW2591_ShowRoundSummaryCondition summary(match);
    // Holds the next round back while the player is away at the ad for his bonus. Either flag
    // going down is enough to go on, and ShowRoundSummary lowers both.
    co_await While(
        [=, this] { return networkService->needOfflineRoundAwait && summary.GoWatchAdForReward(); });
    if (bonus.IsDone() && bonus.Value()) {
        SimplePlayerInfo& player = match.MyPlayerInfo();
        player.Score(summary.RewardValue());
        UpdateUIScorePoints(false);
        // The bonus can decide the match: 95 points and a bonus of 10 reach a goal of 100. The
        // player then stands as the winner before the winner of the round is looked at.
        if (player.statisticsPoints >= WinPoints) match.gameWinnerId = player.Id;
    }
    const auto roundWinner = std::ranges::find(match.players, match.roundWinnerId, &SimplePlayerInfo::Id);
    if (match.gameWinnerId.empty() && roundWinner != match.players.end() &&
        roundWinner->statisticsPoints >= WinPoints) {
        match.gameWinnerId = roundWinner->Id;
    }
    OnPhraseReset.Raise();
    if (match.gameWinnerId.empty()) {
        OnRoundStart();
    } else {
        // A copy, because OnMatchEnd takes a reference and writes to this very field.
        OnMatchEnd(std::string(match.gameWinnerId));
    }
}

// Clears the line, lays all hands open, shows the new points and gathers the tiles again. The
// waits in between keep two steps from moving the same tiles at once.
Routine Level::ShowEndRoundAnimations() {
    if (MainManager::I) MainManager::I->SetState(GameState::WaitRound);
    co_await While([this] { return DynamicElementScript->IsAnimationPlaying(); });
    // Has to come before the line is cleared, or there would be nothing left on the table to keep.
    if (IsDecided()) co_await DynamicElementScript->KeepPictureOfTable();
    MoveBonesFromTable();
    if (Players.size() == 2 && Match().currentMove->isBlock) co_await AutomaticPickAllFromBoneyardAfterLock();
    co_await MoveBonesToTable();
    co_await While([this] { return DynamicElementScript->IsAnimationPlaying(); });
    UpdateUIScorePoints(false);
    co_await Seconds(countSeconds);
    if (IsDecided() && !IsOffline()) co_return; // they lie there until the server ends the match
    std::vector<Ref<SimpleBone>> shown;
    for (const Ref<PlayerBehavior>& player : Players) {
        shown.insert(shown.end(), player->simpleBones.begin(), player->simpleBones.end());
    }
    DynamicElementScript->HidePips();
    if (!shown.empty()) MoveBonesFromTable(shown);
    co_await MoveBonesHand(true, false);
}

// Somebody has the points to win: this round was the last.
bool Level::IsDecided() const {
    // Reaching the goal exactly is enough. A bonus from the summary is not in these points yet,
    // because OnRoundEnd adds it after the animations.
    return std::ranges::any_of(Match().players, [this](const SimplePlayerInfo& player) {
        return player.statisticsPoints >= WinPoints;
    });
}

// In a blocked round of two the boneyard counts against who did not block.
Routine Level::AutomaticPickAllFromBoneyardAfterLock() {
    // The other seat of two: 1 gives 0 and 0 gives 1. The caller has made sure that there are two.
    const int seat = Match().currentPlayerIndex == 1 ? 0 : 1;
    const Ref<PlayerBehavior> player = Players[static_cast<std::size_t>(seat)];
    // A copy, so that the loop does not walk the live list while it is suspended between flights.
    const std::vector<Ref<SimpleBone>> heap = BoneyardBones;
    int remaining = static_cast<int>(heap.size());
    for (const Ref<SimpleBone>& tile : heap) {
        // Lowered before the tile flies, so that with three tiles the panel is told 2, 1 and 0.
        --remaining;
        Match().RemoveFromBoneyard(tile->bone);
        co_await tile->FlyFromBoneyard(seat);
        tile->BlockMaterial();
        player->UIData->UpdateBonesDataWithCorrection(Match().players[static_cast<std::size_t>(seat)],
                                                      remaining);
    }
}

// All hands are laid open, the player's own first. A tile in his fingers has to be back in its place by then.
Routine Level::MoveBonesToTable() {
    OnPhraseReset.Raise();
    CameraMovement().GoToInitPosition();
    // The places of the hands and of their pips are reckoned from the camera, so it must have come
    // to rest.
    co_await While([this] { return CameraMovement().IsMoving(); });
    PlayerBehavior::ResetAllFlyingBones();
    // ShowOpenHand keeps the x of each of the player's tiles, and one still in flight would be
    // given a wrong place.
    co_await While([this] { return std::ranges::any_of(MyPlayer().simpleBones, &SimpleBone::IsFlying); });
    std::vector<Ref<SceneObject>> shown;
    for (std::size_t i = 0; i < Players.size(); ++i) {
        // Goes round the table from the player: seat 2 of four gives the order 2, 3, 0, 1.
        const std::size_t seat = (static_cast<std::size_t>(Match().myPlayerIndex) + i) % Players.size();
        const std::vector<Ref<SimpleBone>> hand = ShowOpenHand(static_cast<int>(seat));
        for (const Ref<SimpleBone>& tile : hand) {
            co_await Seconds(BonesFlightToTableDelay);
            tile->SetAcceleration(dataService->Settings().GameplayConstants.TimerBoneMoveToTable);
            tile->FlyToCalculatedPosition();
            shown.push_back(&tile->Object());
        }
        // Works from the targets of the tiles, so it need not wait for the last one to land.
        ShowPips(static_cast<int>(seat));
        co_await Seconds(handSeconds);
    }
    co_await Seconds(sparksDelay);
    TableScript->scoreParticlesFactory->StartParticles(shown);
    co_await Seconds(starsDelay);
    ShowEndRoundStars();
}

// Gives each tile of the hand its place: the player's own below the middle, an opponent's above it, and of
// three opponents each one's under his panel.
std::vector<Ref<SimpleBone>> Level::ShowOpenHand(int seat) {
    // Works out the targets, to which MoveBonesToTable then flies the tiles in the order of the
    // returned list. Opponents' tiles are also put at a starting point at once.
    const GameplayConstants& constants = dataService->Settings().GameplayConstants;
    const glm::vec3 size = constants.BoneSize;
    const glm::vec3 camera = CameraMain->Object().WorldPosition();
    const float lying = size.z / 2;
    std::vector<Ref<SimpleBone>> hand = Players[static_cast<std::size_t>(seat)]->simpleBones;
    const bool isMine = Match().IsMyPlayer(seat);
    const auto count = static_cast<float>(hand.size());
    const float step = size.y * constants.SpaceBetweenBones;

    const PlayerUI& panel = *Players[static_cast<std::size_t>(seat)]->UIData;
    const glm::vec2 right = panel.GetBottomRightPoint();
    const glm::vec3 start = CameraMain->ScreenToWorld({panel.GetTopLeftPoint().x, right.y, tableDepth}) +
                            glm::vec3(0, lying, -belowPanel);
    const float width = CameraMain->ScreenToWorld({right, tableDepth}).x - start.x;
    // A panel 3.4 wide and a step of 1 give three tiles in a row. At least one is needed, because
    // the rows are found by dividing by this.
    const int inRow = std::max(1, static_cast<int>(width / step));

    if (isMine)
        std::ranges::sort(hand, {},
                          [](const Ref<SimpleBone>& tile) { return tile->Object().WorldPosition().x; });
    for (std::size_t i = 0; i < hand.size(); ++i) {
        SimpleBone& tile = *hand[i];
        const auto place = static_cast<float>(i);
        if (isMine) {
            tile.calculatedTargetPosition = {tile.Object().WorldPosition().x, lying,
                                             camera.z - size.x - size.y};
            continue;
        }
        tile.Object().SetWorldRotation(RotationFromAngles({0, 90, 0}));
        if (Players.size() == 2) {
            tile.Object().SetWorldPosition({camera.x, lying, camera.z + 2 * size.x + tableDepth / 2});
            // Centred on the camera: three tiles stand at -1, 0 and 1 steps from it, four at -1.5,
            // -0.5, 0.5 and 1.5.
            tile.calculatedTargetPosition = {camera.x + (place - (count - 1) / 2) * step, lying,
                                             camera.z + size.x + size.z};
        } else {
            const int row = static_cast<int>(i) / inRow, column = static_cast<int>(i) % inRow;
            tile.Object().SetWorldPosition(start);
            // A target is the middle of a tile, hence the half tile from the corner of the panel.
            // The factor 1.02 leaves a narrow gap between rows.
            tile.calculatedTargetPosition =
                start + glm::vec3(size.y / 2 + step * static_cast<float>(column), 0,
                                  -size.x / 2 - size.x * 1.02f * static_cast<float>(row));
        }
    }
    return hand;
}

// How much the hand counts: to the right of it, or below that of one of three opponents.
void Level::ShowPips(int seat) {
    Box hand;
    for (const Ref<SimpleBone>& tile : Players[static_cast<std::size_t>(seat)]->simpleBones) {
        hand.Add(tile->calculatedTargetPosition);
    }
    if (hand.min.x > hand.max.x) return; // it is empty
    const glm::vec3 size = dataService->Settings().GameplayConstants.BoneSize;
    const bool isBelow = Players.size() > 2 && !Match().IsMyPlayer(seat);
    // The box holds the middles of the tiles. Half a tile leads to its edge, and what is added
    // beyond that keeps the number clear of the tiles.
    const glm::vec3 place = isBelow ? hand.min + glm::vec3(-size.y / 2, 0, -size.x / 2 - size.y)
                                    : hand.max + glm::vec3(size.y, 0, 0);
    DynamicElementScript->ShowPips(seat, glm::vec2(CameraMain->WorldToScreen(place)));
}

// Somebody always gets a star: with nothing gained, who has won the round or had the least left.
void Level::ShowEndRoundStars() {
    const MatchData& match = Match();
    const TurnDescription& move = *match.currentMove;
    const auto hasGained = [](int gain) { return gain > 0; };
    // One past the last seat stands for nobody, since the loop below does not get that far.
    std::size_t best = match.players.size();
    if (move.isBlock && std::ranges::none_of(move.gainPoints, hasGained)) {
        const auto rank = [&](const SimplePlayerInfo& player) {
            // The lowest sum wins, and between equal sums the higher side: (9, -6) comes before
            // (9, -5). If both are equal, the lower seat is taken.
            return std::pair(player.GetBoneValuesSum(), -player.GetMaxBoneSide());
        };
        best = static_cast<std::size_t>(std::ranges::min_element(match.players, {}, rank) -
                                        match.players.begin());
    }
    for (std::size_t seat = 0; seat < match.players.size(); ++seat) {
        const int gain = move.gainPoints.at(seat);
        const bool hasWon = move.isDomino && match.players[seat].Id == match.roundWinnerId;
        if (gain > 0 || hasWon || seat == best) {
            DynamicElementScript->ShowStarPointsAnimation(gain, static_cast<int>(seat));
        }
    }
}

// --- The next round

void Level::OnRoundStart() {
    if (!CanGetMyPlayer()) return;
    // Under which a player has waited who came back between two rounds.
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    ResetGame(false);
}

// Clears the table and leads into the next round or, with isNew, into a new match. Online,
// OnMatchStart does the rest; offline, the kind of room decides which set-up follows.
void Level::ResetGame(bool isNew) {
    MatchData& match = Match();
    match.isNew = isNew;
    hasEnded = false;
    if (MainManager::I) MainManager::I->SetState(GameState::Game);
    if (isNew && PW1916_AbTestCondition(dataService->RemoteConfig()).Condition()) {
        PW1916_XpEarnedCondition(dataService->Player()).SetXpBefore();
    }
    // Comes before the clearing, so that no routine goes on with tiles that are taken away in the
    // next lines.
    StopAllRoutines();
    DynamicElementScript->DisableObjects();
    TableScript->ResetTable(false);
    BoneyardBones.clear();
    ScrollView3D->Reset();
    BoneyardScript->MoveFromTableImmediately();
    BoneyardScript->TakeAllMarks();
    CameraMovement().GoToInitPositionInstantly();
    if (VictoryScreen) VictoryScreen->Destroy();

    if (!IsOffline()) return OnMatchStart(match.IsRevenge() || isNew, false);
    match.table.Reset();
    match.gameWinnerId.clear();
    // Between rounds the winner of the last one is kept here, and only a new match forgets him.
    if (isNew) match.roundWinnerId.clear();
    if (OfflineRoom().IsRobot || IsAllFive()) {
        if (isNew && !match.isTutorial) PW2854_CountMatch(dataService->RemoteConfig());
        SetUpRobotLevel();
    } else if (!Services::Get<IPhone>()->IsNetworkReachable()) {
        MainManager::I->LoadMainMenu(WindowType::OfflineGameScreen); // nobody could pay the prize
    } else if (isNew) {
        MatchRunner::RunDrawOrBlock("ResetGame True");
    } else {
        SetUpDrawOrBlockLevel(false);
    }
}

// Empties the table without starting anything: no new round is set up and no tiles are dealt.
void Level::Clear() {
    StopAllRoutines();
    DynamicElementScript->DisableObjects();
    for (const Ref<PlayerBehavior>& player : Players) player->ClearBones();
    TableScript->ResetTable(false);
    BoneyardBones.clear();
}

// --- The end of the match

void Level::StopTable() {
    StopAllRoutines();
    Match().EndTurn();
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    BoneyardScript->SetPlayerDraws(false);
    // What follows needs the seats, which may not have been made yet.
    if (!CanGetMyPlayer()) return;
    PlayerBehavior::ResetAllFlyingBones();
    for (const Ref<PlayerBehavior>& player : Players) {
        player->BlockBones();
        // A bot runs routines of its own, which stopping those of the level does not end. Not
        // every seat need have one, hence the check.
        if (const Ref<AILogic> bot = player->Object().Get<AILogic>()) bot->StopAllRoutines();
        player->UIData->ResetHaloTimer();
        player->UIData->HidePlayerInfo(true);
        player->UIData->BlockInfoButton();
    }
}

void Level::OnMatchEnd(const std::string& winner, const std::vector<SimplePlayerInfo>& players) {
    // Several paths lead here, and only the first to arrive counts until a set-up lowers the flag
    // again.
    if (hasEnded) return;
    hasEnded = true;
    MatchData& match = Match();
    // The result can come before there are seats. They are made first, because StopTable would
    // otherwise turn back halfway.
    if (!CanGetMyPlayer()) SetUpLevel(static_cast<int>(match.players.size()));
    if (!IsOffline()) dataService->Settings().Rematch.SetRematchData(players, dataService->Room().wager);
    StopTable();
    match.gameWinnerId = winner;
    // Only the winner of a tournament match keeps his seat.
    const bool goesOn = dataService->Room().isTournament && HasPlayerWon();
    if (!goesOn) match.LoseSeat();
    // OnRoundEnd passes no list, and then the players of the match are shown.
    DynamicElementScript->ShowVictory(players.empty() ? match.players : players);
    if (AnalyticsManager::I) AnalyticsManager::I->helper->OnMatchEnd();
    dataService->Settings().General.OnMatchEnd();
    NotificationManager::OnMatchEnd();
}

void Level::OnAiWinsWhenPlayerMissed() {
    const MatchData& match = Match();
    // Takes the first bot, whatever the points are. Without a bot the call does nothing.
    const auto bot = std::ranges::find_if(match.players, &SimplePlayerInfo::isRobot);
    if (bot == match.players.end()) return;
    Match().roundWinnerId = bot->Id;
    OnMatchEnd(std::string(bot->Id));
}

// A bot's move could else end the match, and the results seek another one.
void Level::EndForLeaver() {
    // Raised first, so that OnMatchEnd returns at once if something still calls it during the
    // clearing.
    hasEnded = true;
    StopTable();
    DynamicElementScript->StopAllRoutines();
    if (VictoryScreen) VictoryScreen->Get<IResultsWindow>()->EndForLeaver();
    Unsubscribe();
}

void Level::ClearGameEnvironment() {
    StopAllRoutines();
    IsReconnecting = false;
    if (CanGetMyPlayer()) {
        PlayerBehavior::ResetAllFlyingBones();
        for (const Ref<PlayerBehavior>& player : Players) player->BlockBones();
    }
    DynamicElementScript->ClearGame();
    dataService->Settings().General.OnMatchEnd();
    Match().FastWinner.clear();
}

// Online, a multiplier of 1.85 and two players give 3.7, rounded up to 4. Offline, a draw or block
// room without bots has a fixed prize; otherwise it is the bet times the seats, 50 * 4 = 200, or
// 100 without a bet.
int Level::Prize() const {
    const OfflineRoomData& offline = OfflineRoom();
    const auto players = Match().players.size();
    if (!IsOffline()) {
        return static_cast<int>(std::ceil(dataService->Room().prizeMultiplier * static_cast<float>(players)));
    }
    if (!offline.IsRobot && !IsAllFive()) return offline.prize;
    return offline.Bet != 0 ? offline.Bet * static_cast<int>(players) : prizeWithoutBet;
}

void Level::UpdateOfflineChips() {
    const OfflineRoomData& room = OfflineRoom();
    if (!IsOffline() && !room.IsRobot) return;
    const GameplayConstants& constants = dataService->Settings().GameplayConstants;
    UserData& user = dataService->User();
    int prize = 0;
    // Chips are added only for a win, and before the save, so that the saved balance has them. XP
    // is sent for a loss too, with a prize of 0.
    if (HasPlayerWon()) {
        prize = Prize();
        user.dominoChipsAmount += static_cast<std::uint64_t>(prize);
    }
    user.SaveOffline();
    networkService->SendChipsAndXp(
        HasPlayerWon() ? constants.XpAmountOfflineWin : constants.XpAmountOfflineLose, prize);
}
