/*
 * Places an object at a corner, a border or the middle of the main camera's view, and turns it
 * with the camera. Align runs on creation, and again from LateFrame when the camera's position or
 * rotation differs from the one stored at the last alignment. A change of the offsets alone does
 * not trigger it.
 */
#include "game/shelf/ui/theme/CameraAligned.h"

#include "engine/draw/MeshView.h"
#include "engine/text/Log.h"

#include <array>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace {

// From the middle of the view, in halves of it. By their AlignType.
constexpr std::array<glm::vec2, 9> borders = {{
    {-1, 1},  // UpperLeft
    {1, 1},   // UpperRight
    {0, 1},   // UpperCenter
    {-1, -1}, // BottomLeft
    {1, -1},  // BottomRight
    {0, -1},  // BottomCenter
    {-1, 0},  // LeftCenter
    {1, 0},   // RightCenter
    {0, 0},   // Center
}};

}

void CameraAligned::Created() {
    camera = Camera::Main();
    Align();
}

void CameraAligned::LateFrame() {
    if (!camera) return;
    const SceneObject& eye = camera->Object();
    if (eye.WorldPosition() != cameraPos || eye.WorldRotation() != cameraRot) Align();
}

void CameraAligned::Align() {
    if (!camera) return Log::Error("[CameraAligned] - Camera is not set to an instance of object!");
    cameraPos = camera->Object().WorldPosition();
    cameraRot = camera->Object().WorldRotation();
    const glm::vec3 forward = cameraRot * glm::vec3(0, 0, 1);
    // The distance along the camera's axis, not the straight line to the object. The object is put
    // back at the same depth, so aligning again does not make it drift nearer or farther.
    const float depth = glm::dot(Object().WorldPosition() - cameraPos, forward);
    const glm::vec2 border = borders[static_cast<std::size_t>(alignment)] * camera->HalfView(depth);
    // With UpperLeft, a half view of (4, 3), alignX 0.5 and alignY 0, the object lies at (-3.5, 3)
    // in the camera's own directions, which cameraRot then turns into the world's.
    Object().SetWorldPosition(cameraPos + cameraRot * glm::vec3(border + glm::vec2(alignX, alignY), depth));
    Rotate();
}

void CameraAligned::Rotate() {
    const glm::vec3 down = cameraRot * glm::vec3(0, -1, 0);
    // The camera's rotation is applied first and the extra turn about its down axis second, so at
    // 0 degrees the object has just the camera's rotation.
    Object().SetWorldRotation(glm::angleAxis(glm::radians(rotationAngle), down) * cameraRot);
}

void CameraAligned::DebugSize() {
    const glm::vec3 size = Object().Get<MeshView>()->mesh->Bounds().Size() * Object().Scale();
    Log::Info("[CameraAligned] - Width: {}, Height: {}", size.x, size.y);
}

void CameraAligned::Fields(FieldList& f) {
    f("alignment", alignment);
    f("alignX", alignX);
    f("alignY", alignY);
    f("rotationAngle", rotationAngle);
    f.Action("DebugSize", &CameraAligned::DebugSize);
}
