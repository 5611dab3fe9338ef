/*
 * Keeps a tile's place in the line: which tile it hangs on, where it should lie, and how it jumps
 * when a neighbour lands. SetDescription normalizes the record and looks for the head among the
 * table's tiles. Turns change just NewPosition and NewRotation; MoveAndRotate then takes the
 * object there. Jump moves the object directly and hands a weaker shove to the head, so it runs
 * back towards the first tile.
 */
#include "game/match/line/TableBone.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/services/Services.h"
#include "game/ui/sound/SoundManager.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

namespace {

// A shove of 2 that is passed on reaches three tiles in a row, at 2, 1 and 0.5; the 0.25 after
// that is dropped.
constexpr float weakestJump = 0.5f;
constexpr float mostJumpYaw = 5;

glm::vec3 BoneSize() {
    return Services::Get<IDataService>()->Settings().GameplayConstants.BoneSize;
}

glm::vec3 DirectionTo(glm::vec3 from, glm::vec3 to) {
    const float length = glm::distance(from, to);
    return length > 1e-5f ? (to - from) / length : glm::vec3(0);
}

// To which side a tile tilts when a neighbour lands there.
float TiltOf(Direction childSide, bool isDouble) {
    switch (childSide) {
    case Direction::Right: return 1;
    case Direction::Left: return -1;
    case Direction::Top: return isDouble ? -1 : 1;
    case Direction::Bottom: return isDouble ? 1 : -1;
    }
    return 0;
}

}

void TableBone::SetDescription(const TableBoneDescription& description) {
    tableBoneDescription = description;
    SetHeadBone();
}

void TableBone::SetHeadBone() {
    tableBoneDescription.Normalize();
    headBone = nullptr;
    if (!tableBoneDescription.HasParent()) return;
    for (const Ref<TableBone>& other : Level::I->TableScript->TableBones) {
        if (!other->Description().bone.IsEqual(tableBoneDescription.parent)) continue;
        headBone = other;
        return;
    }
}

Ref<TableBone> TableBone::HeadBone() {
    // Looked up again while empty, since the parent may join the table after this tile.
    if (!headBone) SetHeadBone();
    return headBone;
}

Ref<SimpleBone> TableBone::Tile() const {
    return Object().Get<SimpleBone>();
}

void TableBone::MoveAndRotate() {
    if (IsRotated) return;
    // Brings a negative yaw into range: -90 becomes 270, and 360 becomes 0.
    float yaw = NewRotation.y;
    while (yaw < 0) yaw += 360;
    if (yaw == 360) yaw = 0;
    NewRotation = {0, yaw, 0};

    const glm::quat rotation = RotationFromAngles(NewRotation);
    isRotating = true;
    if (Level::I && Level::I->IsRebuildingTable) {
        Object().SetWorldPosition(NewPosition);
        Object().SetWorldRotation(rotation);
        isRotating = false;
    } else if (const Ref<SimpleBone> tile = Tile()) {
        tile->MoveToRestructure(NewPosition, rotation);
    }
}

// Steps back along the line, then forward in the new direction; needs a head. From x 3, with the
// head at 0 and both steps 1, a quarter turn leads to x 2 and 1 to the side.
void TableBone::Turn(int degrees, float back, float forward) {
    const glm::vec3 direction = DirectionTo(headBone->NewPosition, NewPosition);
    const glm::quat turn = RotationFromAngles({0, degrees, 0});
    NewPosition += turn * direction * forward - direction * back;
}

void TableBone::RotateNewDirection(int degrees) {
    if (HeadBone()) {
        const glm::vec3 size = BoneSize();
        // With tiles 2 by 1, one that lies 2 from its head steps 1.5 and lands at 0.5, 1.5 to the
        // side. A double steps 1, a tile after a double 0.5.
        float step = (size.x + size.y) / 2;
        if (tableBoneDescription.bone.IsDouble()) {
            step = size.y;
        } else if (headBone->Description().bone.IsDouble()) {
            step = (size.x - size.y) / 2;
        }
        Turn(degrees, step, step);
    }
    NewRotation = {0, NewRotation.y + static_cast<float>(degrees), 0};
}

void TableBone::RotateNewDirection(int degrees, Direction direction) {
    const bool isSideArm = direction == Direction::Right || direction == Direction::Left;
    if (!isSideArm || tableBoneDescription.bone.IsDouble() || !HeadBone() ||
        headBone->Description().bone.IsDouble()) {
        return RotateNewDirection(degrees);
    }
    const glm::vec3 size = BoneSize();
    // With tiles 2 by 1 both steps are 0.5: from 2 to 1.5 and 0.5 to the side, so its long side
    // meets the head's short end.
    Turn(degrees, size.y / 2, size.x / 4);
    NewRotation = {0, NewRotation.y + static_cast<float>(degrees), 0};
}

// One that is on its way goes on: it would stay where the jump has met it.
void TableBone::Stress(float strength, const TableBoneDescription& child, bool shouldSlam) {
    if (strength >= weakestJump && !jumping && !isRotating)
        jumping = Start(Jump(strength, child.parentDirection, shouldSlam));
}

Routine TableBone::Jump(float strength, Direction childSide, bool shouldSlam) {
    SoundManager::PlayOneShot(SoundEffectType::BonePlaced);
    // Each frame is reckoned from this pose, not from the last frame. Height and share both end at
    // 0, so the tile comes back to where it lay.
    const glm::vec3 place = Object().WorldPosition();
    const glm::quat rotation = Object().WorldRotation();
    const float tilt = TiltOf(childSide, tableBoneDescription.bone.IsDouble()) * 10 * strength;
    const glm::quat tilted =
        RotationFromAngles({10 * strength, NewRotation.y + Random::Range(-mostJumpYaw, mostJumpYaw), tilt});

    bool hasPassedOn = shouldSlam;
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Clock::Delta() * 4 / strength;
        if (!hasPassedOn && t > 0.1f) {
            hasPassedOn = true;
            if (const Ref<TableBone> head = HeadBone())
                head->Stress(strength / 2, tableBoneDescription, false);
        }
        const float height = std::sin(glm::pi<float>() * std::min(t * t, 1.0f));
        // The tilt runs ahead of the height: it peaks at t 0.5 and is gone before the tile is
        // highest, at about 0.7.
        const float share = std::sin(glm::pi<float>() * std::min(2 * t * t, 1.0f)) - 0.1f;
        Object().SetWorldPosition(place + glm::vec3(0, strength / 2 * height, 0));
        Object().SetWorldRotation(glm::slerp(rotation, tilted, std::clamp(share, 0.0f, 1.0f)));
    }
}
