/*
 * Moves the camera between three set places, with one tween at a time. A new start stops the
 * running move first, so the latest one counts. The speed divides the duration and must stay above
 * 0: at 2, the 1.5 seconds to the idle place become 0.75.
 */
#include "game/menu/MainMenuCameraBehavior.h"

namespace {

constexpr float secondsToLogo = 0.5f;
constexpr float secondsToIdle = 1.5f;
constexpr float secondsToTable = 1;

}

void MainMenuCameraBehavior::Fields(FieldList& f) {
    f("logoPlace", logoPlace);
    f("idlePlace", idlePlace);
    f("tablePlace", tablePlace);
}

void MainMenuCameraBehavior::StartSetIdleForce() {
    move.Stop();
    Object().SetPosition(idlePlace);
}

void MainMenuCameraBehavior::StartMoveToLogo() {
    MoveTo(logoPlace, secondsToLogo);
}

void MainMenuCameraBehavior::StartMoveFromLogoToIdle() {
    MoveTo(idlePlace, secondsToIdle);
}

void MainMenuCameraBehavior::StartMoveToTable() {
    MoveTo(tablePlace, secondsToTable);
}

void MainMenuCameraBehavior::MoveTo(glm::vec3 place, float seconds) {
    move.Stop();
    if (Object().Position() == place) return; // who waits for the move would wait for nothing
    move = Tween::Move(Object(), place, seconds / speed).With(Ease::InOutQuad);
}
