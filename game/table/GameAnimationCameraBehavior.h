#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

#include <glm/vec3.hpp>

// Brings the camera of a match over the table.
class GameAnimationCameraBehavior : public Component {
public:
    void StartMoveOverTable();
    bool InTransition() const { return static_cast<bool>(move); }

    void Fields(FieldList& f) override;

private:
    glm::vec3 overTable{0, 12, 0};
    Tween move;
};
