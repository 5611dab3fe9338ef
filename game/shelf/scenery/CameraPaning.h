#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

// A finger that drags over its object moves the camera, the faster the farther it has come, until that would
// leave the object.
class CameraPaning : public Component,
                     public IPointerDown,
                     public IPointerUp,
                     public IDragBegin,
                     public IDrag {
public:
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent&) override { isPanning = false; }
    void DragBegin(const PointerEvent& event) override { Drag(event); }
    void Drag(const PointerEvent& event) override { finger = event.position; }

    void Fields(FieldList& f) override { f("panSpeed", panSpeed); }

protected:
    void Frame() override;

private:
    bool isPanning = false;
    float panSpeed = 0.01f;
    glm::vec2 mouseOrigin{0};
    glm::vec2 finger{0};
};
