#include "engine/ui/Canvas.h"

#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"

float Canvas::PixelsPerUnit() const {
    return 1;
}

glm::vec2 Canvas::ToScreen(glm::vec3 worldPoint) const {
    return glm::vec2(worldPoint);
}

glm::vec3 Canvas::FromScreen(glm::vec2 screenPoint) const {
    return glm::vec3(screenPoint, 0);
}

Ref<Canvas> Canvas::Of(const SceneObject& object) {
    Ref<Canvas> topmost;
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        if (const Ref<Canvas> found = at->Get<Canvas>()) topmost = found;
    }
    return topmost;
}

glm::vec2 Canvas::OwnPoint(const SceneObject& object, glm::vec2 screenPoint) {
    const Ref<Canvas> canvas = Of(object);
    return glm::vec2(object.FromWorld(canvas ? canvas->FromScreen(screenPoint) : glm::vec3(screenPoint, 0)));
}

void Canvas::Created() {}

void Canvas::Enabled() {}

void Canvas::Disabled() {}

void Canvas::Fields(FieldList& f) {
    f("mode", mode);
    f("match", match);
    f("camera", camera);
    f("planeDistance", planeDistance);
    f("order", order);
}
