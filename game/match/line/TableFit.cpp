// How the line of play is kept where it can be seen.
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr float screenHeightUseful = 0.55f;   // the rest is for panels and the hand
constexpr float RealSizeExtentsCoeff = 1.02f; // tiles keep a little distance
constexpr float widthsBetweenTurns = 4;       // of a tile, until an arm turns back

// An arm of the line on its way over the table.
struct Arm {
    float limit;        // how far it runs before it turns
    float anotherLimit; // and then, before it turns again
    float run;          // how far it has come since the last turn
    std::array<int, 4> turns;
};

bool IsSide(Direction arm) {
    return arm == Direction::Right || arm == Direction::Left;
}

}

// --- What can be seen of the table

float TableScript::GetCameraOnTableHeight(bool loadFromDescription) const {
    const float height =
        loadFromDescription ? wideDeviceCameraHeight : mainSceneCamera->Object().WorldPosition().y;
    return height * std::tan(glm::radians(mainSceneCamera->fieldOfView) / 2) * 2;
}

float TableScript::GetTableByCameraMaxWidth(float depth) const {
    const glm::vec2 seen = originSafeArea().size;
    return seen.x * depth / seen.y;
}

// Gives half of what the line may take up across.
float TableScript::CalculateVisibleTable(bool loadFromDescription) {
    const float depth = GetCameraOnTableHeight(loadFromDescription);
    tableMaxByCameraHeight = depth * screenHeightUseful;
    return (GetTableByCameraMaxWidth(depth) - 2 * boneSize.y) / 2;
}

void TableScript::InitTableLimits(bool loadFromDescription) {
    tableCurrentLimitX = std::max(CalculateVisibleTable(loadFromDescription), 3 * boneSize.x);
    tableCurrentLimitLeft = tableCurrentLimitRight = tableCurrentLimitX;
}

void TableScript::CalculateBonesLimits(bool loadFromDescription) {
    const float newLimit = CalculateVisibleTable(loadFromDescription);
    tableCurrentLimitLeft += newLimit - tableCurrentLimitX;
    tableCurrentLimitRight += newLimit - tableCurrentLimitX;
    tableCurrentLimitX = newLimit;
}

// The line gets more room when it is too high for what it has, and keeps it: else a part of it would jump to
// and fro with each turn, as a wider line is less high and brings the camera down again.
void TableScript::CalculateHeightOversize(bool loadFromDescription) {
    const float seen = GetCameraOnTableHeight(loadFromDescription) * screenHeightUseful;
    const bool isTooHigh = GetTrainSizes().Size().z > tableMaxByCameraHeight;
    if (isTooHigh && seen > tableMaxByCameraHeight) CalculateBonesLimits(loadFromDescription);
}

// --- How much of it the line takes

void TableScript::AddCorners(Box& box, glm::vec3 position, glm::quat rotation) const {
    const glm::vec2 half = glm::vec2(boneSize) / 2.0f * RealSizeExtentsCoeff;
    for (const glm::vec2 corner : {half, glm::vec2(half.x, -half.y), -half, glm::vec2(-half.x, half.y)}) {
        box.Add(position + rotation * glm::vec3(corner.x, 0, corner.y));
    }
}

Box TableScript::GetTrainSizes() const {
    Box sizes;
    for (const Ref<TableBone>& tile : TableBones) {
        AddCorners(sizes, tile->NewPosition, RotationFromAngles(tile->NewRotation));
    }
    return sizes;
}

// The spinner, or the first tile.
Box TableScript::MiddleTile() const {
    Box middle;
    const auto first =
        std::ranges::find_if(TableBones, [](const Ref<TableBone>& tile) { return !tile->HeadBone(); });
    if (first != TableBones.end()) {
        AddCorners(middle, (*first)->NewPosition, (*first)->Object().WorldRotation());
    }
    return middle;
}

// The arms share what can be seen: one that has come farther may run farther, as long as the other has room.
void TableScript::CalculateTableOffsets() {
    if (TableBones.empty()) return;
    const Box train = GetTrainSizes(), middle = MiddleTile();
    const float middleWidth = middle.max.x - middle.min.x;
    const float leftUsed = middle.min.x - train.min.x, rightUsed = train.max.x - middle.max.x;
    const float base = tableCurrentLimitX - middleWidth / 2;
    float& left = tableCurrentLimitLeft;
    float& right = tableCurrentLimitRight;

    const bool fitsAcross = train.max.x - train.min.x + 2 * boneSize.x <= middleWidth + 2 * base;
    const float shift = fitsAcross ? (leftUsed - rightUsed) / 2 : (left - right) / 2;
    left = base + shift;
    right = base - shift;
    if (fitsAcross || std::abs(left - right) <= boneSize.x) return;

    float fromRightToLeft = 0;
    if (leftUsed < rightUsed && leftUsed + boneSize.x > left) {
        fromRightToLeft = leftUsed - left + boneSize.x;
    } else if (rightUsed < leftUsed && rightUsed + boneSize.x > right) {
        fromRightToLeft = right - rightUsed - boneSize.x;
    }
    left += fromRightToLeft;
    right -= fromRightToLeft;
}

// --- Where an arm turns

// The arm of the first tile on which a placement lies. One that is no double has a left and a right one. The
// tiles are asked as they lie: a server's record may have begun the line anew from a double that is still in
// the air.
Direction TableScript::CalculateDirectionToMiddle(TableBoneDescription record) const {
    Direction arm = Direction::Right;
    while (record.HasParent()) {
        const Ref<TableBone> parent = Find(record.parent);
        if (!parent) break;
        arm = record.parentDirection;
        if (!record.parent.IsDouble()) arm = arm == Direction::Top ? Direction::Left : Direction::Right;
        record = parent->Description();
    }
    return arm;
}

// The tiles from the first one's neighbour to this one, and those that follow it. A place where a tile could
// be laid comes last.
std::vector<TableBoneDescription> TableScript::GetBranch(const TableBoneDescription& record) const {
    Ref<TableBone> tile = Find(record.bone);
    const bool isPlaced = static_cast<bool>(tile);
    if (!isPlaced) tile = Find(record.parent);
    if (!tile || (!isPlaced && !tile->Description().HasParent())) return {};

    std::vector<TableBoneDescription> branch;
    for (Ref<TableBone> at = tile; at && at->HeadBone(); at = at->HeadBone())
        branch.push_back(at->Description());
    std::ranges::reverse(branch);
    for (Ref<TableBone> last = tile; last;) {
        const auto next = std::ranges::find_if(
            TableBones, [&](const Ref<TableBone>& other) { return other->HeadBone() == last; });
        last = next != TableBones.end() ? *next : nullptr;
        if (last) branch.push_back(last->Description());
    }
    if (!isPlaced) branch.push_back(record);
    return branch;
}

void TableScript::RotateByBorder(TableBone& tile) {
    const TableBoneDescription& current = tile.Description();
    const Direction direction = CalculateDirectionToMiddle(current);
    const float upright = widthsBetweenTurns * boneSize.y;
    const bool isSide = IsSide(direction);
    const bool isLeft = direction == Direction::Left || direction == Direction::Top;
    const float across = isLeft ? tableCurrentLimitLeft : tableCurrentLimitRight;
    Arm arm = isSide ? Arm{across - boneSize.x, upright, -boneSize.x, {-90, -90, 90, 90}}
                     : Arm{upright, across, boneSize.x, {-90, 90, 90, -90}};

    int turn = -1;
    for (const TableBoneDescription& record : GetBranch(current)) {
        const float size = record.bone.IsDouble() ? boneSize.y : boneSize.x;
        bool turnsHere = false;
        // The second way always has room for a tile.
        for (int attempt = 0; attempt < 2 && arm.run + size > arm.limit; ++attempt) {
            arm.run = record.bone.IsDouble() && (isSide || turn >= 0) ? boneSize.y : 0;
            std::swap(arm.limit, arm.anotherLimit);
            turnsHere = true;
            ++turn;
        }
        arm.run += size;
        if (record.bone != current.bone) continue;
        if (turnsHere) tile.RotateNewDirection(arm.turns[static_cast<std::size_t>(turn) % 4], direction);
        return;
    }
}

// --- The whole line within the table's top

bool TableScript::CheckCameraFOVNearBorderPosition() const {
    if (TableBones.empty()) return false;
    const Box train = GetTrainSizes();
    const glm::vec3 center = train.Center();
    const float slope = std::tan(glm::radians(mainSceneCamera->fieldOfView) / 2);
    const float aspect = static_cast<float>(Screen::Size().x) / static_cast<float>(Screen::Size().y);
    const glm::vec3 size = train.Size();
    const float height = std::max({(size.z + 2 * boneSize.y) / (2 * slope * screenHeightUseful),
                                   (size.x + 2 * boneSize.x) / (2 * slope * aspect),
                                   mainSceneCamera->Object().WorldPosition().y});
    const float across = aspect * height * slope + boneSize.x / 2, upright = height * slope;
    return std::abs(center.x) + across > tableTopHalfSize || std::abs(center.z) + upright > tableTopHalfSize;
}

void TableScript::MoveAllTrainCenterPosition() {
    const float middle = GetTrainSizes().Center().x;
    for (const Ref<TableBone>& tile : TableBones) tile->NewPosition.x -= middle;
}
