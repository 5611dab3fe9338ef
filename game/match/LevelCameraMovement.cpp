/*
 * Keeps the camera above the table at a height from which the tiles can be seen, between the
 * panels, the hand and an open chat. A call to zoom out or to go back sets a target and marks the
 * camera as moving; LateFrame then carries it there frame by frame. The heights rest on
 * heightAboveHand, which Started measures once from the initial place, so Started has to run
 * before the first zoom.
 */
#include "game/match/LevelCameraMovement.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Box.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/match/hud/UIManager.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/services/Services.h"
#include "game/table/RectangleMathTools.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float lowest = 12;
constexpr float longScreenAspect = 2; // longer ones have less room above and below
constexpr float longScreenMargin = 0.55f;
constexpr float upperMargin = 2.5f, sideMargin = 0.6f; // for the panels and the hand
constexpr float towardsHand = 0.25f;
constexpr float belowPhrases = 0.28f; // of the first match, which hang lower than the panels
constexpr float arrived = 0.01f;

// All that lies on the table, and the place to which an opponent's tile flies, though nobody sees it glow.
void AddTiles(Box& box, const SceneObject& object, const RectangleMathTools& tools) {
    for (const SceneObject* child : object.Children()) {
        if (!child->IsActive() && !child->Get<HaloScript>()) continue;
        // The corners lie in the plane of the table, so their second coordinate becomes z.
        for (const glm::vec2 corner : tools.CornerVerticesWorldPositions(*child)) {
            box.Add({corner.x, 0, corner.y});
        }
    }
}

}

void LevelCameraMovement::Started() {
    camera = Object().Get<Camera>();
    // Has to come before the measurement below, which is taken from the lowest height.
    GoToInitPositionInstantly();
    heightAboveHand = Object().WorldPosition().y - Level::I->ScrollView3D->Object().WorldPosition().y;
}

void LevelCameraMovement::GoToInitPosition() {
    // Takes back a minHeight that was set from outside.
    minHeight = lowest;
    newPosition = {0, lowest, 0};
    isMoving = true;
}

void LevelCameraMovement::GoToInitPositionInstantly() {
    GoToInitPosition();
    isMoving = false;
    Object().SetWorldPosition(newPosition);
}

void LevelCameraMovement::ZoomOutAndCenter(const TableScript& table) {
    const GameState state = Situation::PresentState();
    if (state == GameState::WaitRound || state == GameState::Victory) return;
    isMoving = true;
    Box tiles;
    AddTiles(tiles, table.Object(), RectangleMathTools(*Services::Get<IDataService>()));
    // With no tiles the box is still inside out, and the former target stays.
    if (tiles.min.x > tiles.max.x) return;

    const bool isLong = camera->Aspect() > longScreenAspect;
    const glm::vec2 seen = TableScript::originSafeArea().size;
    const float slope = std::tan(glm::radians(camera->fieldOfView) / 2);
    // Half of what is seen at the distance of the hand, less the margins. The height grows in
    // proportion: with heightAboveHand 10 and upright 4, tiles that reach 6 from their centre need
    // 6 * 10 / 4 = 15.
    const float upright = heightAboveHand * slope - upperMargin - (isLong ? longScreenMargin : 0);
    const float part = Level::I->UIManager ? Level::I->UIManager->PartBesideChat() : 1;
    const float across = part * seen.x / seen.y * heightAboveHand * slope - sideMargin;
    const glm::vec3 half = tiles.Size() / 2.0f;
    const float height =
        std::max({minHeight, half.z * heightAboveHand / upright, half.x * heightAboveHand / across});
    newPosition = tiles.Center();
    // Moves the centre by half of the strip that the chat covers. With part 0.8 and a half width
    // of 10, the strip is 4 wide and the shift is 2.
    newPosition.x += (1 - part) * camera->Aspect() * height * slope;
    newPosition.y = height;
    // The first match goes before the long screen. The shift for a long screen has its room from
    // the same margin, taken off upright above.
    newPosition.z += Level::I->tutorialGame ? belowPhrases : isLong ? -longScreenMargin : -towardsHand;
}

void LevelCameraMovement::LateFrame() {
    if (!isMoving) return;
    const glm::vec3 before = Object().WorldPosition();
    // The share applies to the way that is left and grows with time, so the glide begins gently.
    // After two seconds at the latest it reaches 1, and the camera is there.
    step += Clock::Delta() * 0.5f;
    glm::vec3 place = glm::mix(before, newPosition, std::min(step, 1.0f));
    if (glm::distance(place, newPosition) < arrived) {
        place = newPosition;
        isMoving = false;
        step = 0;
    }
    // A tile that is held keeps its place on the screen. One that was only tapped hangs on the camera
    // already.
    const Ref<SceneObject> held = Level::I->PickedBone ? &Level::I->PickedBone->Object() : nullptr;
    // Worked out before the camera moves and set afterwards as a place in the world, so that a
    // tile which hangs on the camera is not shifted twice.
    const glm::vec3 heldPlace = held ? held->WorldPosition() + place - before : glm::vec3(0);
    Object().SetWorldPosition(place);
    if (held) held->SetWorldPosition(heldPlace);
}
