/*
 * Fits an interface's root object to the screen or to a plane in front of a camera, and converts
 * points between the screen and the interface's world. Fit derives size, scale and position from
 * PixelSize and PixelsPerUnit; it runs at creation, on a resize and, through CanvasPainter, in
 * each frame. A canvas in the world keeps its own place. While enabled, a canvas is on the
 * painter's list.
 */
#include "engine/ui/Canvas.h"

#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/GraphicBatch.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace {

constexpr glm::vec2 reference{1920, 1080};

constexpr float tolerance = 0.001f; // in units of the canvas

bool IsSame(const glm::quat& a, const glm::quat& b) {
    // A quaternion and its negative are the same rotation, hence the absolute value.
    return std::abs(glm::dot(a, b)) > 0.9999999f;
}

}

Canvas::Canvas() : batch(std::make_unique<GraphicBatch>()) {}

// Defined here because unique_ptr needs the complete GraphicBatch to delete it.
Canvas::~Canvas() = default;

Ref<Camera> Canvas::SeenBy() const {
    return camera ? camera : Camera::Main();
}

glm::vec2 Canvas::PixelSize() const {
    const Ref<Camera> seenBy = mode == Mode::Camera ? SeenBy() : nullptr;
    return seenBy ? seenBy->PixelSize() : Screen::Size();
}

float Canvas::PixelsPerUnit() const {
    if (mode == Mode::World) return CanvasPainter::PixelsPerUnit(Object());
    const glm::vec2 scale = PixelSize() / reference;
    switch (match) {
    case Match::Width: return scale.x;
    case Match::Height: return scale.y;
    case Match::Fit: break;
    }
    // On 2400 x 1080 pixels the scales are 1.25 and 1. The smaller one gives a canvas of 2400 x
    // 1080 units, so the reference size still fits into it.
    return std::min(scale.x, scale.y);
}

glm::vec2 Canvas::ToScreen(glm::vec3 worldPoint) const {
    const Ref<Camera> seenBy = SeenBy();
    return glm::vec2(mode == Mode::Overlay || !seenBy ? worldPoint : seenBy->WorldToScreen(worldPoint));
}

glm::vec3 Canvas::FromScreen(glm::vec2 screenPoint) const {
    const Ref<Camera> seenBy = SeenBy();
    if (mode == Mode::Overlay || !seenBy) return {screenPoint, 0};
    if (mode == Mode::Camera) return seenBy->ScreenToWorld({screenPoint, planeDistance});
    // Where the line of sight meets the canvas's plane.
    const Ray ray = seenBy->RayThrough(screenPoint);
    // The canvas's z axis, at right angles to its plane. Seen straight on from 10 units away, the
    // distance below comes out as 10.
    const glm::vec3 front(Object().World()[2]);
    const float distance =
        glm::dot(Object().WorldPosition() - ray.from, front) / glm::dot(ray.direction, front);
    return ray.from + ray.direction * distance;
}

Ref<Canvas> Canvas::Of(const SceneObject& object) {
    Ref<Canvas> topmost;
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        // Goes on up to the root, so the outermost of nested canvases wins.
        if (const Ref<Canvas> found = at->Get<Canvas>()) topmost = found;
    }
    return topmost;
}

glm::vec2 Canvas::OwnPoint(const SceneObject& object, glm::vec2 screenPoint) {
    const Ref<Canvas> canvas = Of(object);
    return glm::vec2(object.FromWorld(canvas ? canvas->FromScreen(screenPoint) : glm::vec3(screenPoint, 0)));
}

void Canvas::Created() {
    Object().MakeInterface();
    Screen::OnResized.Add(this, &Canvas::Fit);
    Fit();
}

void Canvas::Enabled() {
    CanvasPainter::Add(*this);
}

void Canvas::Disabled() {
    CanvasPainter::Remove(*this);
}

// Called in every frame: so it changes only what is different.
void Canvas::Fit() {
    if (mode == Mode::World) return;
    SceneObject& object = Object();
    const glm::vec2 pixels = PixelSize();
    glm::vec3 middle(pixels * 0.5f, 0);
    float scale = PixelsPerUnit();
    const Ref<Camera> seenBy = mode == Mode::Camera ? SeenBy() : nullptr;
    if (seenBy) {
        middle = seenBy->ScreenToWorld({pixels * 0.5f, planeDistance});
        const glm::vec3 above = seenBy->ScreenToWorld({pixels * glm::vec2(0.5f, 1), planeDistance});
        // Times the world units that a pixel covers at planeDistance: where half the picture is 5
        // units and 540 pixels high, that is 5 / 540.
        scale *= glm::distance(above, middle) / (pixels.y * 0.5f);
        const glm::quat rotation = seenBy->Object().WorldRotation();
        if (!IsSame(object.WorldRotation(), rotation)) object.SetWorldRotation(rotation);
    }
    Place place = object.Place();
    // The position set below is the middle of the screen, so the pivot has to be the middle of the
    // canvas.
    place.pivot = glm::vec2(0.5f);
    place.size = pixels / PixelsPerUnit();
    object.SetPlace(place);
    if (object.Scale() != glm::vec3(scale)) object.SetScale(scale);
    // The scale turns the tolerance from canvas units into those of the world.
    if (glm::distance(object.WorldPosition(), middle) > tolerance * scale) object.SetWorldPosition(middle);
}

void Canvas::Fields(FieldList& f) {
    f("mode", mode);
    f("match", match);
    f("camera", camera);
    f("planeDistance", planeDistance);
    f("order", order);
}
