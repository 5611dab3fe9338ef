#pragma once
#include "engine/scene/SceneObject.h"
#include "game/minigames/SpinwheelPrize.h"

// One of the prizes that the player climbs to in Higher or Lower.
struct HiLoBoneCheckpoint : SpinwheelPrize {
    int toAchieve = 1;         // right answers, from the one before
    Ref<SceneObject> position; // its mark, with the amount; up to there the bar is then filled
    bool achieved = false;

    void Fields(FieldList& f) {
        SpinwheelPrize::Fields(f);
        f("toAchieve", toAchieve);
        f("position", position);
        f("achieved", achieved);
    }
};
