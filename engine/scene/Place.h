#pragma once
#include <glm/vec2.hpp>

// A rectangle in the units of its canvas, from its lower left corner.
struct Rect {
    glm::vec2 min{0};
    glm::vec2 size{0};

    glm::vec2 Max() const { return min + size; }
    glm::vec2 Center() const { return min + size * 0.5f; }
    bool Contains(glm::vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x < min.x + size.x && point.y < min.y + size.y;
    }
};

// Where an interface object lies in its parent's rectangle. The anchors are fractions of the parent; where
// they lie apart, the object stretches with it. The offset leads from the anchors to the object's pivot, and
// the size is added to what the anchors span.
struct Place {
    glm::vec2 anchorMin{0.5f};
    glm::vec2 anchorMax{0.5f};
    glm::vec2 pivot{0.5f};
    glm::vec2 offset{0};
    glm::vec2 size{0};

    bool operator==(const Place&) const = default;
};
