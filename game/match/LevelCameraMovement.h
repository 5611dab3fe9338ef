#pragma once
#include "engine/scene/Component.h"

#include <glm/vec3.hpp>

class Camera;
class TableScript;

// The player's eye: straight above the table, as high as it takes to see all that lies there. What he holds
// moves along, so that it stays under his finger.
class LevelCameraMovement : public Component {
public:
    float minHeight = 12;
    bool CanZoom = true; // by the player himself

    bool IsMoving() const { return isMoving; }
    // Glides to where everything on the table is seen.
    void ZoomOutAndCenter(const TableScript& table);
    void GoToInitPosition();
    void GoToInitPositionInstantly();

protected:
    void Started() override;
    void LateFrame() override;

private:
    Ref<Camera> camera;
    glm::vec3 newPosition{0, 12, 0};
    float step = 0; // of the way that is left, in this frame
    float heightAboveHand = 0;
    bool isMoving = false;
};
