/*
 * Takes the camera object to one of two places: with a jump to the view of the room, or with a
 * tween over the table. Both first stop a running tween, which would otherwise go on moving the
 * object.
 */
#include "game/scenery/GameAnimationCameraBehavior.h"

namespace {

constexpr float secondsOverTable = 1.5f;

}

void GameAnimationCameraBehavior::Fields(FieldList& f) {
    f("sceneView", sceneView);
    f("overTable", overTable);
}

void GameAnimationCameraBehavior::StartSetSceneViewIdle() {
    Stop(idle);
    idle = Start(SetSceneViewIdle());
}

Routine GameAnimationCameraBehavior::SetSceneViewIdle() {
    move.Stop();
    Object().SetPosition(sceneView);
    co_await EndOfFrame();
}

void GameAnimationCameraBehavior::StartMoveOverTable() {
    move.Stop();
    move = Tween::Move(Object(), overTable, secondsOverTable).With(Ease::InOutQuad);
}
