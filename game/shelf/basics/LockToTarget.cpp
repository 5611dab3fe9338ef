/*
 * Copies another object's world position and rotation each late frame, with an offset.
 */
#include "game/shelf/basics/LockToTarget.h"

#include "engine/scene/SceneObject.h"

void LockToTarget::LateFrame() {
    // The offset is added along the world's axes, so it does not turn with the target.
    Object().SetWorldPosition(target->WorldPosition() + offset);
    Object().SetWorldRotation(target->WorldRotation());
}

void LockToTarget::Fields(FieldList& f) {
    f("target", target);
    f("offset", offset);
}
