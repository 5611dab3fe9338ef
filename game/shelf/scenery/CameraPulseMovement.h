#pragma once
#include "engine/scene/Component.h"

#include <glm/vec3.hpp>

// Lets a camera drift around the place where it began, from one near point to the next.
class CameraPulseMovement : public Component {
public:
    void Fields(FieldList& f) override { f("displacementPower", displacementPower); }

protected:
    void Created() override;
    void Frame() override;

private:
    bool isMoving = false;
    glm::vec3 newPosition{0};
    glm::vec3 cameraPosition{0};
    float step = 0;
    float displacementPower = 10; // the more, the less far and the slower
};
