/*
 * Carries two opposite corners of an object's rectangle over to the screen and makes a new
 * rectangle of them, as a corner and a size.
 */
#include "game/shelf/ui/windows/RectTransformExtension.h"

#include "engine/draw/Screen.h"

Rect RectTransformExtension::GetScreenRect(const SceneObject& object, const Canvas& canvas) {
    const Rect own = object.Rectangle();
    const auto onScreen = [&](float x, float y) {
        const glm::vec2 point = canvas.ToScreen(object.ToWorld({x, y, 0}));
        // Turns y round, so that it counts from the top: on a screen 1000 high, 900 becomes 100.
        return glm::vec2(point.x, static_cast<float>(Screen::Size().y) - point.y);
    };
    const glm::vec2 upperLeft = onScreen(own.min.x, own.Max().y);
    return {upperLeft, onScreen(own.Max().x, own.min.y) - upperLeft};
}
