// How a match is set up: who sits where, and with which tiles.
#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW2591.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/OfflineTable.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/hud/UIManager.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/match/tutorial/TutorialGame.h"
#include "game/net/NetworkService.h"
#include "game/scenery/BoneCreator.h"
#include "game/scenery/EndlessTable.h"
#include "game/scenery/RoomLoader.h"
#include "game/table/MatchData.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

const EngineLog& logger = LogProvider::GetLogger("Level");

constexpr float secondsOfRebuiltTable = 1.5f; // until the player sees it

// Both covers are tried, since either may be missing or may be the one that is up.
void UncoverTable() {
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
}

// The first round is counted as the start of a match and a later one as the start of a round, not
// as both.
void CountRound(bool isFirst) {
    if (!AnalyticsManager::I) return;
    AnalyticsHelper& helper = *AnalyticsManager::I->helper;
    isFirst ? helper.OnMatchStart() : helper.OnRoundStartHandler();
}

}

// --- The ways in

void Level::SetupMatch(const MatchStartConfig& config) {
    BeginSetUp();
    switch (config.matchType) {
    case MatchStartConfig::MatchType::TutorialAllFive:
        // Has to be there before InitStartData, because that call leads to DealLocally, which lets
        // the tutorial deal.
        tutorialGame = &Object().Add<TutorialGame>();
        DialogManager::Instance->ShowTutorialDialogStart();
        InitStartData();
        break;
    case MatchStartConfig::MatchType::LocalAllFive: InitStartData(); break;
    // Only the goal is set here. Seats and hands are made in OnMatchStart.
    case MatchStartConfig::MatchType::ServerAllFive: WinPoints = dataService->Room().winPoints; break;
    case MatchStartConfig::MatchType::LocalDrawBlock: InitStartDataDraw(); break;
    }
}

// Does the work of SetupMatch without a config: the room and the match data decide which way is
// taken.
void Level::InitLevel() {
    BeginSetUp();
    if (Match().isTutorial) tutorialGame = &Object().Add<TutorialGame>(); // once more
    if (OfflineRoom().IsRobot || IsAllFive()) {
        InitStartData();
    } else {
        InitStartDataDraw();
    }
    // One that came before the table was there could not be laid.
    if (!IsOffline() && networkService->IsAwaitingTableInfo()) networkService->ReturnToMissedGame();
}

// The cloth of the room that the player has chosen; its wood and its light are known to all.
void Level::SetupMaterialsForLevel() {
    // Without a table or a loaded room the cloth stays as it is.
    if (!endlessTable || !RoomLoader::I || RoomLoader::I->CurrentName().empty()) return;
    endlessTable->roomData = &RoomThemes::Of(RoomLoader::I->CurrentName());
    endlessTable->SetMaterial();
}

void Level::BeginSetUp() {
    SetupMaterialsForLevel();
    isSetUp = true;
    hasEnded = false;
    PW2591_ShowRoundSummaryCondition(Match()).SetGoWatchAdForReward(
        false); // the game may have ended during one
    originHandPosition = ScrollView3D->Object().Position();
    Subscribe();
    Pointer::SetSeveralFingers(false);
    SoundManager::PlayOneShot(SoundEffectType::MatchStart);
    // A connection that broke on the way here is not told of again.
    if (Situation::LostConnectionGame()) OnLostConnectionGameHandler();
}

void Level::InitStartData() {
    if (!IsOffline()) {
        // A room that names no goal leaves WinPoints as it was.
        if (dataService->Room().winPoints > 0) WinPoints = dataService->Room().winPoints;
        Players.clear();
        return;
    }
    // The goal and isNew come first, because the labels are reset with both while the round is
    // opened. The covers go last, when the table is complete.
    WinPoints = OfflineRoom().WinScore;
    SeatLocalBots(*dataService);
    Match().isNew = true;
    SetUpRobotLevel();
    OfflineRoom().SaveMainSettings();
    UncoverTable();
}

void Level::InitStartDataDraw() {
    if (!IsOffline()) return InitStartData();
    WinPoints = OfflineRoom().WinScore;
    // Players who are already seated are kept, and bots fill the table only if it is empty.
    if (Match().players.empty()) SeatLocalBots(*dataService);
    Match().isNew = true;
    SetUpDrawOrBlockLevel(true);
    OfflineRoom().SaveMainSettings();
    UncoverTable();
}

// --- Matches without a server

void Level::SetUpRobotLevel() {
    logger.Debug("## SetUpRobotLevel");
    DealLocally();
    OpenLocalRound();
}

void Level::SetUpDrawOrBlockLevel(bool isInit) {
    logger.Debug("## SetUpDrawOrBlockLevel");
    // On the first call the tiles come from the match data as it stands. Each later round is dealt
    // here before the table is opened.
    if (!isInit) DealLocally();
    OpenLocalRound();
    // Comes after OpenLocalRound, which makes the seats whose panels are filled here.
    ShowProfiles();
}

void Level::DealLocally() {
    MatchData& match = Match();
    match.BeginRound(match.isNew);
    if (tutorialGame) tutorialGame->Deal(match);
    match.GenerateRandomBonesForPlayers(dataService->Settings().GameplayConstants);
    // Emptied after the deal, so that in a block match BuildHands has no boneyard to make.
    if (OfflineRoom().DominoType() == DominoMatchType::Block) match.boneyard.clear();
}

// The order matters: the bots and the hands need seats, and the first step can be sought only when
// the hands are there.
void Level::OpenLocalRound() {
    PrepareTable(OfflineRoom());
    SeatPlayers();
    for (std::size_t seat = 0; seat < Players.size(); ++seat) {
        if (static_cast<int>(seat) == Match().myPlayerIndex) continue;
        const auto setting =
            std::ranges::find(aiLogicSetting, OfflineRoom().Difficulty, &AiLogicSetting::Difficulty);
        // A difficulty without an entry gets a default AiLogicSetting.
        Players[seat]->SetRobot(setting != aiLogicSetting.end() ? *setting : AiLogicSetting());
    }
    BuildHands();
    MyPlayer().SetAvatar();
    const bool isFirst = Match().roundNumber == 1;
    if (isFirst) PW2591_ShowRoundSummaryCondition(Match()).ResetPreviousRoundResults();
    CountRound(isFirst);
    Start(FindFirstStep());
}

void Level::ShowProfiles() {
    if (OfflineRoom().IsRobot) return;
    MyPlayer().UIData->InitPlayerInfo(dataService->User(), dataService->Player());
    const std::vector<ProfileInfoServer>& profiles = OfflineRoom().offlineUserBlocks;
    // Profiles are matched by seat, so the player's own entry is skipped and the list does not
    // close up: if he has seat 0, entry 1 still belongs to seat 1. With fewer entries than seats,
    // the rest keep their panels as they are.
    for (std::size_t seat = 0; seat < std::min(Players.size(), profiles.size()); ++seat) {
        if (!Match().IsMyPlayer(static_cast<int>(seat)))
            Players[seat]->UIData->InitAnotherPlayerInfo(profiles[seat]);
    }
}

// --- What all matches have in common

void Level::PrepareTable(const RoomData& room) {
    // Shared by the local and the server rounds. It has to follow isNew and WinPoints, with which
    // the labels are reset, and to come before SeatPlayers and BuildHands.
    PW2591_ShowRoundSummaryCondition(Match()).SetGoWatchAdForReward(false);
    if (UIManager) UIManager->MoveToRightPosition();
    DynamicElementScript->DisableObjects();
    DynamicElementScript->EnableUI();
    TableScript->TableBones.clear();
    BoneyardBones.clear();
    DynamicElementScript->ResetLabels(Match().isNew, WinPoints);
    DynamicElementScript->InitRoomLabels(room);
    Situation::SwitchWindow(Match().isTutorial ? WindowType::TutorialDynamic : WindowType::Match);
}

// The player's own seat stands in the scene, and the others are made.
void Level::SeatPlayers() {
    while (!playersContainer->Children().empty()) playersContainer->Children().back()->DestroyNow();
    // The player's seat is used again and not made anew, so its old tiles must be taken away here.
    // Those of the others went with their seats.
    playerUI->ClearBones();
    ScrollView3D->Clear();
    Players.clear();
    for (std::size_t i = 0; i < Match().players.size(); ++i) {
        const int seat = static_cast<int>(i);
        // Keeps one number for a seat everywhere: Players and the players of the match share their
        // order, and IsMyPlayer is asked with this index elsewhere.
        Match().players[i].index = seat;
        const bool isMine = Match().IsMyPlayer(seat);
        SceneObject& object = isMine ? playerUI->Object() : playerTemplate->Create(playersContainer);
        object.name = fmt::format("Player{}", seat);
        Players.push_back(object.Get<PlayerBehavior>());
        Players.back()->InitData();
    }
    opponentsUIContainer->Initialize();
}

void Level::BuildHands() {
    for (std::size_t seat = 0; seat < Players.size(); ++seat) PutBonesToPlayerHand(static_cast<int>(seat));
    // A turn from before must not carry over to the new hands, and the player's tiles are blocked
    // along with it.
    Match().EndTurn();
    MyPlayer().BlockBones();
    BoneyardScript->DestroyBoneyardBones();
    BoneyardScript->GenerateBoneyardBones(Match().boneyard);
    BoneyardScript->UpdateBonesNumber();
    UpdateUIAll();
}

void Level::PutBonesToPlayerHand(int seat) {
    PlayerBehavior& player = *Players[static_cast<std::size_t>(seat)];
    const bool isMine = Match().IsMyPlayer(seat);
    for (const Bone& bone : Match().players[static_cast<std::size_t>(seat)].bones) {
        // The player's tiles hang in the scrolling hand and an opponent's on his seat, so the
        // latter are destroyed along with it in SeatPlayers.
        SceneObject& object =
            BoneCreator::Create(bone, isMine ? ScrollView3D->contentHolder : &player.Object());
        const Ref<SimpleBone> tile = object.Get<SimpleBone>();
        tile->bone = bone;
        player.simpleBones.push_back(tile);
        if (isMine) {
            tile->SetState(SimpleBone::BoneState::InHand);
        } else {
            object.SetActive(false);
        }
    }
    if (!isMine) return;
    SortBones();
    MoveBoneHand(false, true);
}

SceneObject& Level::MakeNewHalo() {
    // Handed out switched off; whoever asked for it has to switch it on.
    SceneObject& halo = haloTemplate->Create();
    halo.SetActive(false);
    return halo;
}

// --- Matches on the server

void Level::OnMatchStart(bool isNew, bool isFast) {
    logger.Debug("OnMatchStart called");
    MatchStartConfig::Last(*dataService).AtTable().Begin(*dataService);
    dataService->Challenge().Reset();
    MatchData& match = Match();
    match.isNew = isNew;
    IsReconnecting = false;
    hasEnded = false;
    IsNetworkGameStarted = true;
    if (MainManager::I) MainManager::I->isProfileUpdated = true;

    PrepareTable(dataService->Room());
    if (isNew) {
        PW2591_ShowRoundSummaryCondition(match).ResetPreviousRoundResults();
        CountRound(true); // the server tells of the others
    }
    // Has to come before SeatPlayers, which asks IsMyPlayer which seat is the one in the scene.
    match.SetMyPlayerIndex(dataService->User().userId);
    SeatPlayers();
    BuildHands();
    match.roundWinnerId.clear();
    match.gameWinnerId.clear();
    if (isNew && !isFast) dataService->Room().SaveRoomData();
    const bool isLedThere = isNew && dataService->Room().isTournament; // by its bracket, which takes a while
    if (!match.isMatchFullyStarted && !isLedThere) networkService->ReadyToStartGame();
    MyPlayer().UIData->InitPlayerInfo(dataService->User(), dataService->Player());
    Start(GetPlayersProfileInfo());
}

void Level::SetUpLevel(int playerCount) {
    logger.Debug("## SetUpLevel {}", playerCount);
    // Makes the seats but no hands, which is enough for OnMatchEnd when it finds no seats.
    isSetUp = true;
    PrepareTable(OfflineRoom());
    SeatPlayers();
}

void Level::SetUpLevelFromAppStart(int playerCount) {
    SetUpLevel(playerCount);
    CountRound(true);
}

// A match that has been won in the meantime ends, and no turn of it begins.
void Level::LeaverGotTableInfo() {
    if (Match().gameWinnerId.empty()) {
        RebuildTable();
    } else {
        OnMatchEnd(Match().gameWinnerId, Match().players);
    }
}

void Level::RebuildTable() {
    if (MainManager::I) MainManager::I->SetState(GameState::Game);
    // Stops what is still running, so that it does not work on tiles that are about to be
    // replaced.
    StopAllRoutines();
    isSetUp = true;
    hasEnded = false;
    IsNetworkGameStarted = true;
    // Stays up until PlaceBonesAndWait has the line lying again.
    IsRebuildingTable = true;

    WinPoints = Match().pointsToWinAmount;
    const RoomData& room = dataService->Room();
    const int wager = room.isTournament ? room.wager : Match().wager; // the first was paid for all matches
    MatchStartConfig::Last(*dataService).AtTable().For(wager, WinPoints).Begin(*dataService);
    dataService->Challenge().Reset();
    TableScript->ResetTable(true);
    BoneyardScript->MoveFromTableImmediately();
    BoneyardScript->TakeAllMarks();
    PrepareTable(room);
    SeatPlayers();
    BuildHands();
    Start(GetPlayersProfileInfo());
    DynamicElementScript->UpdateBoardPoints(Match().table.GetTableSum());
    Start(PlaceBonesAndWait());
}

// Makes the line anew from the match data. The tiles get their descriptions one by one and are
// arranged together once all are there.
Routine Level::PlaceBonesAndWait() {
    const std::vector<TableBoneDescription> train = Match().table.Train();
    for (const TableBoneDescription& description : train) {
        const Ref<SimpleBone> tile =
            BoneCreator::Create(description.bone, &TableScript->Object()).Get<SimpleBone>();
        tile->bone = description.bone;
        tile->SetState(SimpleBone::BoneState::OnTable);
        tile->Object().Get<TableBone>()->SetDescription(description);
    }
    TableScript->RestructureBones(true);
    while (!TableScript->IsAvailableForMove()) co_await NextFrame();
    // Only now can the table take a move, so the flag must not fall earlier.
    IsRebuildingTable = false;
    MoveBoneHand(false, false);
    // Without a turn there is nothing to go on with, for instance between two rounds. The cover
    // that is put up here is taken away by OnRoundStart.
    if (!Match().IsTurnSet()) {
        logger.Debug("joinBack with empty nowTurnBy: don't start turn");
        if (DialogManager::Instance) DialogManager::Instance->ShowLoading({.fullBlackCover = true});
        co_return;
    }
    // The turn already runs while the table is still covered, so the 1.5 seconds below count
    // towards it.
    GoOnWithTurn();
    CameraMovement().ZoomOutAndCenter(*TableScript);
    co_await Seconds(secondsOfRebuiltTable);
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
}

void Level::GoOnWithTurn() {
    MatchData& match = Match();
    // The clock of the turn starts anew here, while the halo is given the seconds that had passed
    // already.
    turnTimeStart = Clock::RealTime();
    match.BeginTurn(match.currentPlayerIndex);
    if (match.IsMyTurn()) {
        // With an empty line there is nothing to match, so the first move has its own check.
        if (match.table.Train().empty()) {
            CheckFirstMove();
        } else {
            CheckPossibleBones(match.currentPlayerIndex, true);
        }
    } else {
        MyPlayer().BlockBones();
    }
    CurrentPlayer().UIData->InitHaloTimer(match.countdownSecondsPassed);
}

// --- The player's hand

void Level::SortBones() {
    // Without automatic sorting the tiles keep the order they have, and the placeholder moves
    // behind them.
    if (dataService->Settings().General.IsAutoSort()) return AutoSort();
    if (ScrollView3D->PlaceHolder) ScrollView3D->PlaceHolder->SetLast();
    for (const Ref<SimpleBone>& tile : MyPlayer().simpleBones) tile->StandInHand();
    ScrollView3D->RearrangeLayout(false);
}

// The highest tiles stand first.
void Level::AutoSort() {
    // Sorts the match data from low to high and then puts each tile in front of the others: A, B
    // and C go in one by one and end as C, B, A.
    std::vector<Bone>& bones = Match().MyPlayerInfo().bones;
    std::ranges::sort(bones, [](const Bone& a, const Bone& b) { return Bone::CompareBones(a, b) < 0; });
    for (const Bone& bone : bones) {
        for (SceneObject* const child : ScrollView3D->contentHolder->Children()) {
            const Ref<SimpleBone> tile = child->Get<SimpleBone>();
            if (!tile || tile->bone != bone) continue;
            tile->StandInHand();
            // Changes the order of the very children that the loop goes through, so the loop is
            // left right after.
            child->SetIndex(0);
            break;
        }
    }
    ScrollView3D->RearrangeLayout(false);
}
