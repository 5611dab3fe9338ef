/*
 * Lays out the tiles on the table to match the line that the match records. After a move the match
 * reorders its record, each tile takes its new entry, and then every tile whose chain of parents
 * leads to the first one gets a planned place, worked out from the tile it hangs on. The plan
 * lives in NewPosition and NewRotation, and the tiles are set moving only once it is complete.
 * Parents must be placed before their children, because a child's place is measured from its
 * parent's plan and not from where the parent is seen.
 */
#include "game/match/line/TableScript.h"

#include "engine/draw/Camera.h"
#include "engine/draw/MeshView.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableBone.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/scenery/ScoreParticlesFactory.h"
#include "game/scenery/ShadowFactory.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <algorithm>
#include <cmath>
#include <fmt/ranges.h>
#include <ranges>

namespace {

const EngineLog& logger = LogProvider::GetLogger("TableScript");

constexpr float crosswise = -90; // how the first tile lies if it is a double
constexpr glm::vec3 spinnerHaloPosition{0, 0.01f, 0};
constexpr glm::vec3 spinnerHaloScale{1.18f, 1.18f, 1.28f};
constexpr float restartSeconds = 1;

// Each tile with the one that it hangs on.
void LogLinks(std::string_view step, const auto& placements) {
    // Building the text walks the whole line, so it is skipped unless it will be written.
    if (!logger.IsDebugEnabled()) return;
    std::string links;
    for (const TableBoneDescription& placed : placements) {
        links += fmt::format("{} - {} ||", placed.bone.ToString(),
                             placed.HasParent() ? placed.parent.ToString() : "");
    }
    logger.Debug("{}: {}", step, links);
}

// Both ways round look the same.
bool LiesCrosswise(const SceneObject& tile) {
    // -90 and 270 degrees are the same turn, but their quaternions can differ in sign, and the
    // signed dot product would miss one of them. The limit lets through about 0.16 degrees of
    // deviation.
    return std::ranges::any_of(std::array{-90.0f, 270.0f}, [&](float yaw) {
        return glm::dot(tile.WorldRotation(), RotationFromAngles({0, yaw, 0})) > 0.999999f;
    });
}

}

Rect TableScript::originSafeArea() {
    return Screen::SafeArea();
}

void TableScript::Fields(FieldList& f) {
    f("shadowFactory", shadowFactory);
    f("scoreParticlesFactory", scoreParticlesFactory);
    f("mainSceneCamera", mainSceneCamera);
    f("spinnerHaloTemplate", spinnerHaloTemplate);
    f("tableTopHalfSize", tableTopHalfSize);
}

void TableScript::Created() {
    dataService = Services::Get<IDataService>();
    // Placement takes its distances from this size. Until it is read it is zero, and tiles would
    // be planned on top of each other.
    boneSize = dataService->Settings().GameplayConstants.BoneSize;
}

void TableScript::Paused(bool isPaused) {
    // The height is taken only on going into the pause; on coming back the stored value stays.
    if (isPaused && mainSceneCamera) wideDeviceCameraHeight = mainSceneCamera->Object().WorldPosition().y;
}

TableTrain& TableScript::Line() const {
    return dataService->Match().table;
}

Ref<TableBone> TableScript::Find(const Bone& bone) const {
    for (const Ref<TableBone>& tile : TableBones) {
        if (tile->Description().bone.IsEqual(bone)) return tile;
    }
    return nullptr;
}

void TableScript::SetFreeNumbers(const TableTrain::Values& numbers) {
    logger.Debug("freenumbers set: {} -> {}", fmt::join(freeNumbers, ","), fmt::join(numbers, ","));
    freeNumbers = numbers;
}

bool TableScript::IsAvailableForMove() const {
    // SimpleBone clears the mark at the end of its hop. An empty table counts as ready.
    return std::ranges::none_of(TableBones, [](const Ref<TableBone>& tile) { return tile->IsRotating(); });
}

std::vector<Ref<TableBone>> TableScript::GetFreeTableBones(bool forCalculation) const {
    std::vector<Ref<TableBone>> free;
    const TableTrain::Bones open = Line().GetFreeBonesDescriptions(forCalculation);
    // The result follows the order of landing, not that of the match's list. An open end whose
    // tile has not landed yet is missing from it.
    for (const Ref<TableBone>& tile : TableBones) {
        if (open.Has(tile->Description())) free.push_back(tile);
    }
    return free;
}

// --- The whole line

void TableScript::RestructureBones(bool loadFromDescription) {
    // The halos mark places beside the line as it was, and those are about to change.
    RemoveHalos();
    const bool beginsAnew = Line().RestructureTrain();
    // The match may have given tiles another parent or side. They need the new records before
    // placement follows them from tile to tile.
    for (const Ref<TableBone>& tile : TableBones) TakeRecord(*tile);
    if (beginsAnew) {
        LogLinks("RestructureModel", Line().Train());
        SpinnerTableBone = Find(Line().Spinner()->bone);
        LogLinks("RestructureTable", TableBones | std::views::transform([](const Ref<TableBone>& tile) {
                                         return tile->Description();
                                     }));
        FitAndPlace(loadFromDescription);
    }
    SetFreeNumbers(Line().GetAcceptableValues());
    FitAndPlace(loadFromDescription);
    if (CheckCameraFOVNearBorderPosition()) MoveAllTrainCenterPosition();
    // Placement has only planned so far; here the tiles are sent to their new places. At the end
    // of a round they stay where they are, although the plan is already the new one.
    if (!EndsRound()) {
        for (const Ref<TableBone>& tile : TableBones) tile->MoveAndRotate();
    }
    // A spinner once found is kept. This catches a double that became the spinner without the line
    // beginning anew.
    if (const auto spinner = Line().Spinner(); spinner && !SpinnerTableBone) {
        SpinnerTableBone = Find(spinner->bone);
    }
    if (SpinnerTableBone) ShowSpinnerHalo();
}

// The tiles of the last move stay: the hands are about to be laid open.
bool TableScript::EndsRound() const {
    const std::optional<TurnDescription>& move = dataService->Match().currentMove;
    // While a table is being rebuilt the answer is false, so its tiles go to their places even if
    // the last recorded move ended a round.
    return Level::I && !Level::I->IsRebuildingTable && move &&
           (move->isLastTurn || move->isDomino || move->isBlock);
}

void TableScript::TakeRecord(TableBone& tile) const {
    const std::vector<TableBoneDescription>& train = Line().Train();
    const auto record = std::ranges::find(train, tile.Description().bone, &TableBoneDescription::bone);
    // A tile that the match does not list keeps the record it has.
    if (record != train.end()) tile.SetDescription(*record);
}

void TableScript::FitAndPlace(bool loadFromDescription) {
    CalculateHeightOversize(loadFromDescription);
    CalculateTableOffsets();
    PlaceAllTableBones();
}

// Each tile after the one that it hangs on.
void TableScript::PlaceAllTableBones() {
    // The flag means "already placed in this pass", so it must be cleared on all tiles before the
    // first one is chosen.
    for (const Ref<TableBone>& tile : TableBones) tile->wasRestructured = false;
    const auto isReady = [](const Ref<TableBone>& tile) {
        if (tile->wasRestructured) return false;
        const Ref<TableBone> head = tile->HeadBone();
        // A tile whose record names a parent that is not on the table is never ready, and neither
        // is anything that hangs on it. They keep their former plan.
        return head ? head->wasRestructured : !tile->Description().HasParent();
    };
    // The list is in order of landing, and a parent may have landed after its child. If 2-5, 5-5
    // and 5-1 landed in that order and the line now begins at 5-5, that one is placed first, then
    // 2-5, then 5-1. Each round marks one tile, so the loop ends.
    for (auto next = std::ranges::find_if(TableBones, isReady); next != TableBones.end();
         next = std::ranges::find_if(TableBones, isReady)) {
        (*next)->wasRestructured = true;
        PlaceNextToParent(**next);
    }
}

void TableScript::PlaceNextToParent(TableBone& tile) {
    if (!tile.HeadBone()) return PlaceFirst(tile);
    FindPosition(tile);
    RotateByBorder(tile);
}

// A spinner that lies crosswise already keeps its place when the line begins to grow from it.
void TableScript::PlaceFirst(TableBone& tile) {
    const bool isDouble = tile.Description().bone.IsDouble();
    // This looks at where the tile really lies, not at its plan. Any other first tile goes to the
    // middle of the table.
    tile.NewPosition = isDouble && LiesCrosswise(tile.Object()) ? tile.Object().WorldPosition()
                                                                : glm::vec3(0, boneSize.z / 2, 0);
    tile.NewRotation = {0, isDouble ? crosswise : 0, 0};
}

void TableScript::FindPosition(TableBone& tile) {
    const Ref<TableBone> head = tile.HeadBone();
    // PlaceNextToParent has already made sure of a head, so this branch is for calls from
    // elsewhere. The tile's plan stays unchanged.
    if (!head) {
        // The line is not what the match says it is: only a new start helps.
        if (const Ref<DialogManager> dialogs = DialogManager::Instance)
            dialogs->ShowLoading({.fullBlackCover = true});
        if (const Ref<MainManager> hub = MainManager::I) {
            hub->DeferredRestartGame(restartSeconds);
            hub->LogUtility().SendLog("TableScript::FindPosition",
                                      "no tile to hang on: " + tile.Description().ToString());
        }
        return;
    }
    const Bone& bone = tile.Description().bone;
    const Bone& headBone = head->Description().bone;
    const Direction side = tile.Description().parentDirection;
    const bool isEnd = side == Direction::Top || side == Direction::Bottom;
    // A double looks the same after half a turn, so its own angle may not agree with the sides in
    // the record. Other tiles use their planned angle.
    const float headYaw = headBone.IsDouble() ? YawByRecord(*head) : head->NewRotation.y;

    // The way from the head's middle to this one's, and how this one is turned.
    float way = headYaw;
    float yaw = headYaw;
    switch (side) {
    case Direction::Right:
        // With a crosswise 6-6 at -90, a 6-2 on the right gets way 0 and lies towards +x. Its Top
        // matches, so its yaw is 0 too and the 6 touches the double.
        way += 90;
        yaw += bone.Top() == headBone.Bottom() ? 90 : -90;
        break;
    case Direction::Left:
        way -= 90;
        yaw += bone.Top() == headBone.Bottom() ? -90 : 90;
        break;
    case Direction::Top:
        way += headBone.IsDouble() ? 0 : 180;
        yaw += bone.IsDouble() ? 90 : bone.Top() == headBone.Top() ? 180 : 0;
        break;
    case Direction::Bottom:
        // With 2-5 at yaw 0, the Bottom points to +x. A 5-3 there gets yaw 0, but a 3-5 gets -180,
        // so that in both cases the 5 meets the 5.
        way += headBone.IsDouble() ? 180 : 0;
        yaw += bone.IsDouble() ? -90 : bone.Top() == headBone.Bottom() ? 0 : -180;
        break;
    }
    // Top and Bottom of a double lead the opposite way from those of other tiles, as the ways
    // above show, so the tile must be turned round as well.
    if (isEnd && !bone.IsDouble() && headBone.IsDouble()) yaw += 180;

    // End to end, the middles are a whole length apart; with one tile across the other, half a
    // length and half a width. For a size of 2 by 1 that makes 2 and 1.5.
    const float distance = isEnd && !bone.IsDouble() ? boneSize.x : (boneSize.x + boneSize.y) / 2;
    const glm::vec3 direction = RotationFromAngles({0, way, 0}) * glm::vec3(1, 0, 0);
    tile.NewPosition = head->NewPosition + direction * distance;
    tile.NewRotation = {0, yaw, 0};
}

// How a double would have to lie for the sides on which the record has its neighbours. The line begins anew
// from the first one, in the record at once and on the table only after a while.
float TableScript::YawByRecord(const TableBone& tile) const {
    const Bone& bone = tile.Description().bone;
    const std::vector<TableBoneDescription>& train = Line().Train();
    const auto record = std::ranges::find(train, bone, &TableBoneDescription::bone);
    // Only the first tile of the record can have sides that disagree with how it lies.
    if (record == train.end() || record->HasParent()) return tile.NewRotation.y;
    for (const TableBoneDescription& next : train) {
        const Ref<TableBone> neighbour = next.parent == bone ? Find(next.bone) : nullptr;
        // Only neighbours whose own tiles still carry the old record are of use. After
        // RestructureBones has handed out the new ones, none is left and the result is -90, the
        // same as PlaceFirst gives a double.
        if (!neighbour || neighbour->Description().parent == bone) continue;
        const glm::vec3 way = neighbour->NewPosition - tile.NewPosition;
        const float yaw = glm::degrees(std::atan2(-way.z, way.x));
        // Rounding to a quarter turn removes a slight slant. A neighbour 1.9 along x and -0.2
        // along z lies at about 6 degrees, which becomes 0. If the record has it on the right, the
        // double's yaw is -90, and FindPosition then leads right towards +x again.
        return 90 * std::round(yaw / 90) + (next.parentDirection == Direction::Right ? -90.0f : 90.0f);
    }
    return crosswise;
}

// --- The spinner

void TableScript::ShowSpinnerHalo() {
    const TableTrain::Directions free = Line().GetFreeDirections(SpinnerTableBone->Description());
    // The halo stays while a long side is open or while both ends are. Once only Top or only
    // Bottom is left, or nothing, it goes.
    const bool isOpen =
        free.size() > 1 || (free.size() == 1 && free[0] != Direction::Top && free[0] != Direction::Bottom);
    if (!isOpen) {
        if (spinnerHalo) spinnerHalo->Destroy();
        return;
    }
    if (spinnerHalo) return;
    // The halo is a child of the spinner's object, so it moves with the tile, and the position and
    // scale below are relative to it.
    spinnerHalo = &spinnerHaloTemplate->Create(&SpinnerTableBone->Object());
    spinnerHalo->SetPosition(spinnerHaloPosition);
    spinnerHalo->SetScale(spinnerHaloScale);
    if (ColorfulUIData::I) {
        spinnerHalo->GetDown<MeshView>()->material.OwnCopy().SetColor("_Color",
                                                                      ColorfulUIData::I->HaloGameUIColor);
    }
}

// --- A new round

void TableScript::ResetTable(bool loadFromDescription) {
    InitTableLimits(loadFromDescription);
    // Emptied first, so that the list never holds destroyed tiles.
    TableBones.clear();
    for (const Ref<TableBone>& tile : Scenes::FindAll<TableBone>()) tile->Object().DestroyNow();
    // One object can carry both components. This search runs after the landed tiles are gone and
    // so finds only the rest, in hands and boneyard.
    for (const Ref<SimpleBone>& tile : Scenes::FindAll<SimpleBone>()) tile->Object().DestroyNow();
    logger.Debug("freenumbers clear");
    freeNumbers = {};
    SpinnerTableBone = nullptr;
    if (shadowFactory) shadowFactory->ResetAllShadows();
}
