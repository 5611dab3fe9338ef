#pragma once
#include <array>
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

    std::array<glm::vec3, 8> Corners() const {
        return {min,
                {max.x, min.y, min.z},
                {min.x, max.y, min.z},
                {max.x, max.y, min.z},
                {min.x, min.y, max.z},
                {max.x, min.y, max.z},
                {min.x, max.y, max.z},
                max};
    }

    // The box around this one once it is turned, moved and scaled.
    Box In(const glm::mat4& place) const {
        Box around;
        for (const glm::vec3 corner : Corners()) around.Add(glm::vec3(place * glm::vec4(corner, 1)));
        return around;
    }
};
