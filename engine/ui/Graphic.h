#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <glm/vec2.hpp>

class Brush;

// The base of everything that is seen in the interface: pictures, panels, texts. An object's children lie in
// front of it, later ones in front of earlier ones. Whatever field is changed, the next frame shows it; what
// has not changed is not painted anew.
class Graphic : public Component {
public:
    Color color;               // tints it
    bool stopsPointers = true; // or fingers reach what lies behind it

    // The frontmost one under a point of the screen that stops pointers; none if nothing lies there.
    static Ref<Graphic> At(glm::vec2 screenPoint);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;

    // Whether a field has changed since it was painted. Asked once a frame.
    virtual bool IsOutdated() = 0;
    virtual void Paint(Brush& brush) = 0;

private:
    friend class GraphicBatch;

    std::uint32_t batchPlace = ~0u; // among the graphics of its canvas; none yet
};
