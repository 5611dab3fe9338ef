/*
 * Keeps the list of enabled cameras, lets each draw in two steps, and converts points between
 * world, viewport and screen. Seeing comes before painting, because it makes the painter that
 * painting uses. The conversions all rest on HalfView and on the size of what the camera draws on,
 * so they follow a new window size or another target by themselves.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/Device.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/WorldPainter.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace {

std::vector<Ref<Camera>> active;

// Only a few, and nearly always in order.
void Sort() {
    // An insertion sort: each camera moves in front of the first earlier one with a higher number.
    // Orders 0, 2, 1 need one such move. Cameras of equal order keep the order in which they were
    // enabled.
    for (auto camera = active.begin(); camera != active.end(); ++camera) {
        const auto place =
            std::upper_bound(active.begin(), camera, *camera,
                             [](const Ref<Camera>& a, const Ref<Camera>& b) { return a->order < b->order; });
        std::rotate(place, camera, camera + 1);
    }
}

}

const std::vector<Ref<Camera>>& Camera::Active() {
    // Sorted at each call, since the order is a public field that may change at any time without
    // notice.
    Sort();
    return active;
}

Ref<Camera> Camera::Main() {
    // Active returns the list itself, so the iterator found can be compared with its end below.
    // Null if every active camera draws into a picture or there is none.
    const auto found = std::ranges::find_if(Active(), [](const Ref<Camera>& each) { return !each->target; });
    return found == active.end() ? nullptr : *found;
}

void Camera::Enabled() {
    active.push_back(this);
}

void Camera::Disabled() {
    std::erase(active, this);
}

void Camera::Draw() {
    See();
    Paint();
}

// Whoever shows the picture that it draws into can't see that there is something new in it.
void Camera::See() {
    if (target) Screen::Outdate();
    if (!painter) painter = std::make_shared<WorldPainter>();
    painter->See(*this);
    Renderer::See(this);
}

// See must have run at least once before, or there is no painter yet.
void Camera::Paint() {
    const RenderTarget* picture = target ? target->Target() : nullptr;
    Device::SetTarget(picture);
    painter->Draw(*this);
    Renderer::Paint(this);
    if (picture) picture->Finish();
}

bool Camera::Sees(const SceneObject& object) const {
    // The shift comes before the mask: layers of 5 show layers 0 and 2.
    return layers >> object.layer & 1;
}

// --- What is where

glm::ivec2 Camera::PixelSize() const {
    const RenderTarget* picture = target ? target->Target() : nullptr;
    return picture ? picture->Size() : Screen::Size();
}

float Camera::Aspect() const {
    const glm::vec2 size = PixelSize();
    return aspect > 0 ? aspect : size.x / size.y;
}

glm::vec2 Camera::HalfView(float distance) const {
    // With perspective the view grows with the distance: 60 degrees at a distance of 10 give about
    // 5.77 upwards. A flat view is the same at every distance.
    const float height = flatHeight > 0 ? flatHeight / 2 : distance * std::tan(glm::radians(fieldOfView) / 2);
    return {height * Aspect(), height};
}

glm::mat4 Camera::View() const {
    const glm::mat4 place =
        glm::translate(glm::mat4(1), Object().WorldPosition()) * glm::mat4_cast(Object().WorldRotation());
    // GLM's projections look along -z, while this camera looks along +z. What is 5 units ahead
    // therefore gets a z of -5.
    return glm::scale(glm::mat4(1), {1, 1, -1}) * glm::inverse(place);
}

glm::mat4 Camera::Projection() const {
    if (flatHeight <= 0) return glm::perspective(glm::radians(fieldOfView), Aspect(), nearest, farthest);
    const glm::vec2 half = HalfView(0);
    return glm::ortho(-half.x, half.x, -half.y, half.y, nearest, farthest);
}

glm::vec3 Camera::WorldToViewport(glm::vec3 point) const {
    const glm::vec3 seen =
        glm::inverse(Object().WorldRotation()) * (point - Object().WorldPosition()); // z leads away from it
    // From -1 to 1 across the view, then moved to 0 to 1, so that the middle is 0.5. The depth
    // remains in units of the world.
    return {glm::vec2(seen) / HalfView(seen.z) * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(glm::vec3 point) const {
    // The exact reverse of WorldToViewport. It needs the depth, as that decides how wide the view
    // is there.
    const glm::vec3 seen((glm::vec2(point) * 2.0f - 1.0f) * HalfView(point.z), point.z);
    return Object().WorldPosition() + Object().WorldRotation() * seen;
}

glm::vec3 Camera::WorldToScreen(glm::vec3 point) const {
    // The 1 leaves the depth as it is: 0.5, 0.5, 7 on 1920 by 1080 pixels becomes 960, 540, 7.
    return WorldToViewport(point) * glm::vec3(PixelSize(), 1);
}

glm::vec3 Camera::ScreenToWorld(glm::vec3 point) const {
    return ViewportToWorld(point / glm::vec3(PixelSize(), 1));
}

// Goes through the same screen point at two depths, which holds for a flat view too, where rays
// are parallel and do not meet in the camera. It starts at the nearest plane, not at the camera
// itself.
Ray Camera::RayThrough(glm::vec2 screenPoint) const {
    const glm::vec3 from = ScreenToWorld({screenPoint, nearest});
    return {from, glm::normalize(ScreenToWorld({screenPoint, farthest}) - from)};
}

void Camera::Fields(FieldList& f) {
    f("fieldOfView", fieldOfView);
    f("flatHeight", flatHeight);
    f("aspect", aspect);
    f("nearest", nearest);
    f("farthest", farthest);
    f("handDistance", handDistance);
    f("order", order);
    f("layers", layers);
    f("clears", clears);
    f("background", background);
    f("target", target);
}
