/*
 * Finds the object under a point of the screen by sending a ray through the enabled boxes. Boxes
 * enter a shared list when enabled and leave it when disabled. At asks one camera after another,
 * and Nearest measures each box that the camera sees with Meet.
 */
#include "engine/input/HitBox.h"

#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <ranges>

namespace {

std::vector<HitBox*> active;

HitBox::Hit Nearest(const Camera& camera, const Ray& ray) {
    HitBox::Hit hit;
    // Shrinks with each hit, so a box at exactly the same distance as an earlier one doesn't
    // replace it.
    float nearest = camera.farthest;
    for (const HitBox* box : active) {
        const std::optional<float> distance = camera.Sees(box->Object()) ? box->Meet(ray) : std::nullopt;
        if (!distance || *distance >= nearest) continue;
        nearest = *distance;
        hit = {&box->Object(), ray.from + ray.direction * nearest};
    }
    return hit;
}

}

void HitBox::Enabled() {
    active.push_back(this);
}

void HitBox::Disabled() {
    std::erase(active, this);
}

Box HitBox::WorldBounds() const {
    return Box{center - size * 0.5f, center + size * 0.5f}.In(Object().World());
}

// In the object's space the box lies along the axes: the ray is in it between the last side that it enters
// and the first that it leaves.
std::optional<float> HitBox::Meet(const Ray& ray) const {
    const glm::mat4 toObject = glm::inverse(Object().World());
    const glm::vec3 from(toObject * glm::vec4(ray.from, 1));
    // Not normalized: so distances along it also hold for the world's ray, even if the object is
    // scaled.
    const glm::vec3 direction(toObject * glm::vec4(ray.direction, 0));
    // Starting at 0 leaves out boxes behind the ray and gives 0 from inside one.
    float in = 0, out = INFINITY;
    for (int axis = 0; axis < 3; ++axis) {
        const float low = center[axis] - size[axis] / 2 - from[axis];
        const float high = low + size[axis];
        // Parallel to these sides: dividing could give 0/0.
        if (direction[axis] == 0) {
            if (low > 0 || high < 0) return std::nullopt;
            continue;
        }
        const auto [first, last] = std::minmax({low / direction[axis], high / direction[axis]});
        in = std::max(in, first);
        out = std::min(out, last);
    }
    if (in > out) return std::nullopt;
    return in;
}

HitBox::Hit HitBox::At(glm::vec2 screenPoint) {
    for (const Ref<Camera>& camera : Camera::Active() | std::views::reverse) {
        if (camera->target) continue;
        const Hit hit = Nearest(*camera, camera->RayThrough(screenPoint));
        if (hit.object) return hit;
    }
    return {};
}

void HitBox::Fields(FieldList& f) {
    f("center", center);
    f("size", size);
}
