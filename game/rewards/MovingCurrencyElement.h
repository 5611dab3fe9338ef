#pragma once
#include "engine/scene/Component.h"

#include <glm/vec3.hpp>

// A chip, gold bone or token on its flight. It ends where it arrives; targets are places in the world.
class MovingCurrencyElement : public Component {
public:
    void MoveToTarget(glm::vec3 target) { Start(MoveToTargetRoutine(target)); }
    // Straight, and ever smaller.
    Routine MoveToTargetRoutine(glm::vec3 target);
    // In a bow to the right or left of the way, with another size in mid-air.
    Routine MoveToTargetOnMatchmaking(glm::vec3 target, bool right);
};
