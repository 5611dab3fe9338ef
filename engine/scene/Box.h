#pragma once
#include <cmath>
#include <glm/common.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

// A box along the axes of the space that it is in.
struct Box {
    glm::vec3 min{INFINITY}; // empty until something is added
    glm::vec3 max{-INFINITY};

    glm::vec3 Center() const { return (min + max) * 0.5f; }
    glm::vec3 Size() const { return max - min; }

    void Add(glm::vec3 point) {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }

    // Boxes that only touch overlap too.
    bool Overlaps(const Box& other) const {
        return glm::all(glm::lessThanEqual(min, other.max)) && glm::all(glm::lessThanEqual(other.min, max));
    }

    // The box around this one once it is turned, moved and scaled.
    Box In(const glm::mat4& place) const {
        Box around;
        for (int corner = 0; corner < 8; ++corner) {
            const glm::vec3 point(corner & 1 ? max.x : min.x, corner & 2 ? max.y : min.y,
                                  corner & 4 ? max.z : min.z);
            around.Add(glm::vec3(place * glm::vec4(point, 1)));
        }
        return around;
    }
};
