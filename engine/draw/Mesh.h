#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/Box.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <vector>

// The shape of a 3D object: corners and the triangles between them, which run clockwise when seen from
// outside. The shapes that templates can name stand in Mesh.cpp.
class Mesh : public Asset {
public:
    struct Corner {
        glm::vec3 position;
        glm::vec2 texture; // where in its pictures: u to the right, v upwards, from 0 to 1
    };

    // An unknown name gives an empty Ref and a log line.
    static Ref<Mesh> Load(std::string_view name);

    Mesh(std::string_view name, std::vector<Corner> corners, std::vector<std::uint16_t> triangles);
    Own<Mesh> Copy() const;

    std::span<const Corner> Corners() const { return corners; }
    std::span<const std::uint16_t> Triangles() const { return triangles; }
    const Box& Bounds() const { return bounds; }

    void SetCorners(std::vector<Corner> newCorners);
    // Only where they are in the pictures, in the order of the corners.
    void SetTexture(std::span<const glm::vec2> points);

    // Another number after each change, and no two meshes have the same.
    std::uint64_t Version() const { return version; }

private:
    void Changed();

    std::vector<Corner> corners;
    std::vector<std::uint16_t> triangles;
    Box bounds;
    std::uint64_t version = 0;
};
