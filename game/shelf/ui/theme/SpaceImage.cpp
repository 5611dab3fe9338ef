/*
 * Puts the object straight ahead of the main camera and turns it the same way, once on creation.
 */
#include "game/shelf/ui/theme/SpaceImage.h"

#include "engine/draw/Camera.h"
#include "engine/draw/MeshView.h"

#include <algorithm>

void SpaceImage::Created() {
    const Ref<Camera> camera = Camera::Main();
    const SceneObject& eye = camera->Object();
    const glm::vec3 size = Object().Get<MeshView>()->mesh->Bounds().Size() * Object().Scale();
    // Where the view grows in proportion to distance, each quotient is the distance at which that
    // side just fits. Half sizes (8, 3) and a half view of (2, 1) give 4 and 3; at the smaller, 3,
    // the height fits and the width reaches beyond the view.
    const glm::vec2 reach = glm::vec2(size) * 0.5f / camera->HalfView(1); // how far it fills each direction
    Object().SetWorldPosition(eye.WorldPosition() +
                              eye.WorldRotation() * glm::vec3(0, 0, std::min(reach.x, reach.y)));
    Object().SetWorldRotation(eye.WorldRotation());
}
