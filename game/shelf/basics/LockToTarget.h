#pragma once
#include "engine/scene/Component.h"

#include <glm/vec3.hpp>

// Keeps its object beside another one, turned as that one is.
class LockToTarget : public Component {
public:
    Ref<SceneObject> target;
    glm::vec3 offset{0, -0.1f, 0};

    void Fields(FieldList& f) override;

protected:
    void LateFrame() override;
};
