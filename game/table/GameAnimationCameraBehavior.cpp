/*
 * Glides the object it belongs to towards a configured point over the table, replacing any earlier
 * move.
 */
#include "game/table/GameAnimationCameraBehavior.h"

namespace {

constexpr float secondsOverTable = 1.5f;

}

void GameAnimationCameraBehavior::Fields(FieldList& f) {
    f("overTable", overTable);
}

void GameAnimationCameraBehavior::StartMoveOverTable() {
    move.Stop();
    move = Tween::Move(Object(), overTable, secondsOverTable).With(Ease::InOutQuad);
}
