/*
 * Tells whether two tiles overlap on the table. CornerVerticesWorldPositions turns each into four
 * points seen from above, and IsIntersectingRectangle then looks along the directions of their
 * edges for a gap. One direction with a gap is enough to keep them apart.
 */
#include "game/table/RectangleMathTools.h"

#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace {

// Each side is taken as 2 % longer: a half of 1 becomes 1.02.
constexpr float distance = 1.02f;

// Whether the shadow that the rectangle casts on this edge's line touches the edge.
bool IsRectangleProjectedOnSegment(const RectangleMathTools::Rectangle& rectangle, glm::vec2 from,
                                   glm::vec2 to) {
    const float length = glm::distance(from, to);
    // An edge without length gets no direction: all corners then fall on 0 and the edge counts as
    // touched, instead of a division by zero.
    const glm::vec2 direction = length > 1e-5f ? (to - from) / length : glm::vec2(0);
    float least = INFINITY, most = -INFINITY;
    for (const glm::vec2 corner : rectangle) {
        const float at = glm::dot(corner - from, direction);
        least = std::min(least, at);
        most = std::max(most, at);
    }
    return most >= 0 && least <= length;
}

}

RectangleMathTools::RectangleMathTools(IDataService& dataService)
    : boneSize(dataService.Settings().GameplayConstants.BoneSize) {}

RectangleMathTools::Rectangle
RectangleMathTools::CornerVerticesWorldPositions(const SceneObject& tile) const {
    const glm::vec3 half = boneSize / 2.0f * distance;
    // In order round the tile, because IsIntersectingRectangle takes neighbours in the array for
    // edges. The size's y runs along the tile's own z.
    const std::array<glm::vec3, 4> corners = {glm::vec3(half.x, half.z, half.y),
                                              {half.x, 0, -half.y},
                                              {-half.x, -half.z, -half.y},
                                              {-half.x, 0, half.y}};
    Rectangle rectangle;
    std::ranges::transform(corners, rectangle.begin(), [&](glm::vec3 corner) {
        const glm::vec3 point = tile.WorldPosition() + tile.WorldRotation() * corner;
        return glm::vec2(point.x, point.z);
    });
    return rectangle;
}

bool RectangleMathTools::IsIntersecting2D(const SceneObject& a, const SceneObject& b) const {
    return IsIntersectingRectangle(CornerVerticesWorldPositions(a), CornerVerticesWorldPositions(b));
}

// Two rectangles are apart if they are so along an edge of either.
bool RectangleMathTools::IsIntersectingRectangle(const Rectangle& a, const Rectangle& b) {
    // Two neighbouring edges of each are enough, as the opposite ones run parallel to them.
    return IsRectangleProjectedOnSegment(a, b[0], b[1]) && IsRectangleProjectedOnSegment(a, b[1], b[2]) &&
           IsRectangleProjectedOnSegment(b, a[0], a[1]) && IsRectangleProjectedOnSegment(b, a[1], a[2]);
}
