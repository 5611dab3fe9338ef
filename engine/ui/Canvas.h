#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/Component.h"

#include <glm/mat4x4.hpp>
#include <memory>

class GraphicBatch;

// Where interface objects are seen. It sits on the topmost of them and fits its rectangle to the screen, so
// that the interface is 1920 units wide or 1080 high whatever the phone.
class Canvas : public Component {
public:
    enum class Mode : std::uint8_t {
        Overlay, // over everything; world positions are pixels
        Camera,  // as if printed on a plane in front of a camera
        World,   // an object among others, of the size that its template says
    };
    enum class Match : std::uint8_t {
        Fit, // by height where the screen is wider than 1920 x 1080, else by width
        Width,
        Height,
    };

    Mode mode = Mode::Overlay;
    Match match = Match::Fit;
    Ref<Camera> camera; // the main one if none is set
    float planeDistance = 10;
    int order = 0; // among the canvases of its mode

    Canvas();
    ~Canvas() override;

    // Pixels of the screen to a unit of the canvas.
    float PixelsPerUnit() const;
    // Where a point of the interface's world is on the screen, in pixels from the lower left, and back.
    glm::vec2 ToScreen(glm::vec3 worldPoint) const;
    glm::vec3 FromScreen(glm::vec2 screenPoint) const;

    static Ref<Canvas> Of(const SceneObject& object);
    // A point of the screen in the space of an interface object: its pivot is at 0.
    static glm::vec2 OwnPoint(const SceneObject& object, glm::vec2 screenPoint);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    friend class CanvasPainter;

    Ref<Camera> SeenBy() const;
    glm::vec2 PixelSize() const;
    void Fit();

    std::unique_ptr<GraphicBatch> batch;
};
