#pragma once
#include "engine/scene/SceneObject.h"

// A player's place at the table.
class PlayerBehavior : public Component {
public:
    // They warn him while his time runs out.
    void SetTimeoutParticles(bool areOn);

    void Fields(FieldList& f) override { f("timeoutParticles", timeoutParticles); }

private:
    Ref<SceneObject> timeoutParticles;
};
