/*
 * Moves the main camera while a pointer is held, by the finger's distance from where it went down.
 */
#include "game/shelf/scenery/CameraPaning.h"

#include "engine/draw/Camera.h"
#include "engine/draw/MeshView.h"
#include "engine/scene/Box.h"
#include "engine/scene/SceneObject.h"

#include <cmath>

void CameraPaning::PointerDown(const PointerEvent& event) {
    isPanning = true;
    // Both start at the same point, so the first distance is zero.
    mouseOrigin = finger = event.position;
}

void CameraPaning::Frame() {
    if (!isPanning) return;
    const Camera& camera = *Camera::Main();
    SceneObject& eye = camera.Object();
    // A drag of 100 pixels on a screen 1000 wide gives 0.1 times panSpeed. This is added in each
    // frame, so a finger held still away from its origin keeps the camera moving.
    const glm::vec2 away = (finger - mouseOrigin) / glm::vec2(camera.PixelSize()) * panSpeed;
    const glm::vec3 half = Object().Get<MeshView>()->WorldBounds().Size() / 2.0f;
    const glm::vec3 place = eye.WorldPosition();
    // The limits are measured from the world's origin, so they fit a mesh that is centred there.
    // Beyond them panning ends until the next PointerDown.
    isPanning = std::abs(place.x) < half.x && std::abs(place.z) < half.z;
    const glm::vec3 step = isPanning ? glm::vec3(-away.x, away.y, 0) : glm::vec3(away.x, away.y, 0);
    eye.SetPosition(eye.Position() + eye.Rotation() * step);
}
