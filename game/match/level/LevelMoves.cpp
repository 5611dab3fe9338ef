// What a move looks like once its tile has landed, and how it leads to the next turn.
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW2591.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/match/tutorial/TutorialGame.h"
#include "game/scenery/ScoreParticlesFactory.h"
#include "game/table/MatchData.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

namespace {

constexpr int slamSum = 15; // from which each score makes all tiles jump
constexpr float slamStrength = 2, jumpStrength = 1;
constexpr float joltSeconds = 0.5f, longJoltSeconds = 1;
constexpr float sparksSeconds = 0.5f, starSeconds = 1.2f, afterStarSeconds = 0.1f;
constexpr float beforeTurnSeconds = 0.2f;
constexpr float leavingPace = 1.5f;
constexpr float handPace = 2;
constexpr float firstHandSeconds = 0.5f;
constexpr float wideScreen = 2;

}

// How a round ends he watches until he goes on. After the last one there is nothing to wait for. Of several
// moves that come at once only the last is shown at length.
void Level::VisualizeMove(const Bone& landed) {
    const MatchData& match = Match();
    if (!match.currentMove->tableBone.bone.IsEqual(landed)) return UpdateUIScorePoints(false);
    const bool isRoundOver = match.currentMove->isLastTurn && match.gameWinnerId.empty();
    if (isRoundOver) PW2591_ShowRoundSummaryCondition(match).SetGoWatchAdForReward(true);
    Start(VisualizeCurrentMoveResult());
}

Routine Level::VisualizeCurrentMoveResult() {
    const TurnDescription move = Match().currentMove.value();
    const auto placed = std::ranges::find_if(TableScript->TableBones, [&](const Ref<TableBone>& tile) {
        return tile->Description().bone == move.tableBone.bone;
    });
    const Ref<TableBone> tile = placed != TableScript->TableBones.end() ? *placed : nullptr;
    TableScript->RemoveHalos();
    UpdateUIBones();
    co_await RestructureTrainAfterMove(tile);
    if (IsAllFive()) DynamicElementScript->UpdateBoardPoints(Match().table.GetTableSum());
    for (; !TableScript->IsAvailableForMove(); co_await NextFrame()) {
        CameraMovement().ZoomOutAndCenter(*TableScript);
    }
    CameraMovement().ZoomOutAndCenter(*TableScript);

    if (move.pointsAmount > 0) {
        if (Match().table.Train().size() > 1) {
            std::vector<Ref<SceneObject>> ends;
            for (const Ref<TableBone>& end : TableScript->GetFreeTableBones(true))
                ends.push_back(&end->Object());
            TableScript->scoreParticlesFactory->StartParticles(ends);
            co_await Seconds(sparksSeconds);
        }
        DynamicElementScript->ShowStarPointsAnimation(move.pointsAmount, move.index);
        co_await Seconds(starSeconds);
        UpdateUIScorePoints(move.isLastTurn);
        co_await While([this] { return DynamicElementScript->IsAnimationPlaying(); });
        co_await Seconds(afterStarSeconds);
    }

    if (tutorialGame) co_await tutorialGame->ExplainMove(move.index);
    if (!move.isLastTurn) {
        co_await Seconds(dataService->Settings().GameplayConstants.BigBlockShowTime);
        if (!IsOffline()) co_return; // the server tells whose turn it is
        co_await Seconds(beforeTurnSeconds);
        Match().SetNextPlayerIndex();
        OnTurnStart(Match().currentPlayerIndex);
    } else if (move.isBlock || move.isDomino) {
        PickedBone = nullptr;
        MyPlayer().UIData->HideShadow();
        using Banner = DynamicElementsScript::EndTurnState;
        DynamicElementScript->ShowBigTextBlockAnimation(move.isBlock ? Banner::LockedBlock
                                                                     : Banner::DominoBlock);
        co_await OnRoundEnd();
    } else if (IsOffline()) {
        OnMatchEnd(Match().CurrentPlayerInfo().Id);
    }
}

// The tile that got a neighbour jumps. After a high score all do, and after the last tile of a hand.
Routine Level::RestructureTrainAfterMove(Ref<TableBone> placed) {
    const int sum = Match().table.GetTableSum();
    const bool isScore = sum > 0 && sum % 5 == 0;
    // As it was laid: a first double hangs on nothing any more.
    const TableBoneDescription move = Match().currentMove->tableBone;
    if ((isScore && sum >= slamSum) || Match().CurrentPlayerInfo().bones.empty()) {
        for (const Ref<TableBone>& tile : TableScript->TableBones) {
            if (tile != placed) tile->Stress(slamStrength, tile->Description(), true);
        }
        co_await Seconds(joltSeconds);
    } else if (const Ref<TableBone> neighbour = TableScript->Find(move.parent)) {
        neighbour->Stress(jumpStrength, move, false);
        co_await Seconds(isScore ? joltSeconds : longJoltSeconds);
    }
    // The line is laid anew from where its tiles lie, not from where they are in the air.
    co_await While([this] { return std::ranges::any_of(TableScript->TableBones, &TableBone::IsJumping); });
    // Another one may be on its way to where its neighbour lies now. Then this is done when that one lands.
    if (TableScript->TableBones.size() == Match().table.Train().size()) TableScript->RestructureBones(false);
}

// --- The panels

void Level::UpdateUIBones() {
    for (std::size_t seat = 0; seat < Players.size(); ++seat) {
        if (Players[seat]->UIData) Players[seat]->UIData->UpdateBonesData(Match().players[seat]);
    }
}

void Level::UpdateUIBones(const std::string& id, int bonesCount) {
    for (std::size_t seat = 0; seat < Players.size(); ++seat) {
        if (Match().players[seat].Id == id) Players[seat]->UIData->UpdateBonesData(id, bonesCount);
    }
}

// What the round has brought is counted when the hands lie open.
void Level::UpdateUIScorePoints(bool isLast) {
    for (std::size_t seat = 0; seat < Players.size(); ++seat) {
        const SimplePlayerInfo& player = Match().players[seat];
        const int gain = isLast ? Match().currentMove->gainPoints.at(seat) : 0;
        Players[seat]->UIData->UpdateScorePointsDataWithCorrection(player, gain);
    }
}

void Level::UpdateUIAll() {
    for (std::size_t seat = 0; seat < Players.size(); ++seat) {
        if (Players[seat]->UIData) Players[seat]->UIData->UpdateGameData(Match().players[seat]);
    }
}

// --- The hand, and tiles that leave the table

void Level::MoveBoneHand(bool fromScreen, bool firstTurn) {
    OnPhraseReset.Raise();
    Stop(moveBones);
    moveBones = Start(MoveBonesHand(fromScreen, firstTurn));
}

Routine Level::MoveBonesHand(bool fromScreen, bool firstTurn) {
    const bool isWide = CameraMain->Aspect() > wideScreen;
    if (isWide && firstTurn && IsOffline()) co_await Seconds(firstHandSeconds);
    glm::vec3 target = fromScreen ? originHandPosition : targetHandPosition;
    if (isWide && !fromScreen && Match().IsMyTurn() && !BoneyardScript->IsOnTable())
        target = handTargetOnTurn;
    SceneObject& hand = ScrollView3D->Object();
    if (hand.Position() == target) co_return;
    for (float t = 0; t < 0.5f; co_await NextFrame()) {
        t += Clock::Delta() * handPace;
        hand.SetPosition(glm::mix(hand.Position(), target, std::min(t, 1.0f)));
    }
    hand.SetPosition(target);
}

void Level::MoveBonesFromTable(const std::vector<Ref<SimpleBone>>& tiles) {
    PickedBone = nullptr;
    SoundManager::PlayOneShot(SoundEffectType::TableClear);
    std::vector<Ref<SimpleBone>> leaving = tiles;
    if (leaving.empty()) {
        for (const Ref<TableBone>& tile : TableScript->TableBones) leaving.push_back(tile->Tile());
    }
    for (const Ref<SimpleBone>& tile : leaving) {
        if (!tile) continue;
        tile->SetAcceleration(leavingPace);
        tile->calculatedTargetPosition = boneTarget->WorldPosition();
        tile->FlyFromCalculatedPosition();
    }
}
