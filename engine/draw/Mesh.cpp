#include "engine/draw/Mesh.h"

#include "engine/text/Log.h"

#include <algorithm>
#include <map>

namespace {

using Corner = Mesh::Corner;

constexpr std::initializer_list<std::uint16_t> twoTriangles = {0, 1, 2, 0, 2, 3};

// One unit across, seen by an unturned camera.
Own<Mesh> MakeQuad(std::string_view name) {
    return Make<Mesh>(name,
                      std::vector<Corner>{{{-0.5f, -0.5f, 0}, {0, 0}},
                                          {{-0.5f, 0.5f, 0}, {0, 1}},
                                          {{0.5f, 0.5f, 0}, {1, 1}},
                                          {{0.5f, -0.5f, 0}, {1, 0}}},
                      twoTriangles);
}

// Lies flat and faces up.
Own<Mesh> MakePlane(std::string_view name, glm::vec2 size) {
    const glm::vec2 half = size * 0.5f;
    return Make<Mesh>(name,
                      std::vector<Corner>{{{-half.x, 0, -half.y}, {0, 0}},
                                          {{-half.x, 0, half.y}, {0, 1}},
                                          {{half.x, 0, half.y}, {1, 1}},
                                          {{half.x, 0, -half.y}, {1, 0}}},
                      twoTriangles);
}

// Endless as far as any camera over the table sees. One triangle is enough, and half as much work as two.
Own<Mesh> MakeGround(std::string_view name) {
    return Make<Mesh>(name,
                      std::vector<Corner>{{{-150, 0, -100}, {}}, {{0, 0, 200}, {}}, {{150, 0, -100}, {}}},
                      std::vector<std::uint16_t>{0, 1, 2});
}

// A tile: 2 long, 1 wide, 0.3 thick, with the face up. Its shader draws the round edges, the pips and the
// line between the halves inside this box, so the box leaves it a little room on all sides. The texture tells
// the shader only in which cell of the face picture each half lies (see tile.glsl): 0 to 0.25, 0.75 to 1 for
// the half at +x, which is the tile's bottom, and 0 to 0.25, 0.5 to 0.75 for its top.
Own<Mesh> MakeTile(std::string_view name) {
    constexpr glm::vec3 half = glm::vec3(1, 0.15f, 0.5f) + 0.03f;
    constexpr glm::vec2 bottom(0.125f, 0.875f), top(0.125f, 0.625f), back(0.875f, 0.125f);
    constexpr float inCell = 0.1f; // from its middle to the tile's edge

    std::vector<Corner> corners;
    const auto addHalf = [&](glm::vec2 cell, float fromX, float toX) {
        corners.insert(corners.end(), {{{fromX, half.y, -half.z}, cell + glm::vec2(-inCell, -inCell)},
                                       {{fromX, half.y, half.z}, cell + glm::vec2(inCell, -inCell)},
                                       {{toX, half.y, half.z}, cell + glm::vec2(inCell, inCell)},
                                       {{toX, half.y, -half.z}, cell + glm::vec2(-inCell, inCell)}});
    };
    addHalf(top, -half.x, 0);   // corners 0 to 3
    addHalf(bottom, 0, half.x); // 4 to 7
    corners.insert(corners.end(), {{{-half.x, -half.y, -half.z}, back},
                                   {{-half.x, -half.y, half.z}, back},
                                   {{half.x, -half.y, half.z}, back},
                                   {{half.x, -half.y, -half.z}, back}});
    return Make<Mesh>(
        name, std::move(corners),
        std::vector<std::uint16_t>{0,  1,  2,  0,  2,  3,  4,  5, 6,  4,  6, 7,    // face
                                   8,  11, 10, 8,  10, 9,                          // back
                                   8,  0,  3,  8,  3,  11, 4,  7, 11,              // long sides
                                   10, 6,  5,  10, 2,  9,  2,  1, 9,               //
                                   9,  1,  0,  9,  0,  8,  11, 7, 6,  11, 6, 10}); // short sides
}

Own<Mesh> MakeMesh(std::string_view name) {
    if (name == "quad") return MakeQuad(name);
    if (name == "plane") return MakePlane(name, {1, 1});
    if (name == "ground") return MakeGround(name);
    if (name == "emblem") return MakePlane(name, {10, 10}); // in the cloth
    if (name == "tile") return MakeTile(name);
    if (name == "under-tile") return MakePlane(name, {2.3f, 1.3f});  // for its shadow
    if (name == "around-tile") return MakePlane(name, {2.9f, 1.9f}); // for a glow
    if (name == "boneyard") return MakePlane(name, {12.4f, 8});      // a board, and room for its shadow
    if (name == "board") return MakePlane(name, {40, 3});            // as wide as any screen
    Log::Error("There is no mesh \"{}\"", name);
    return nullptr;
}

}

Ref<Mesh> Mesh::Load(std::string_view name) {
    static auto& meshes = *new std::map<std::string, Own<Mesh>, std::less<>>;
    const auto found = meshes.find(name);
    if (found != meshes.end()) return found->second.get();
    return meshes.emplace(name, MakeMesh(name)).first->second.get();
}

Mesh::Mesh(std::string_view name, std::vector<Corner> corners, std::vector<std::uint16_t> triangles)
    : Asset(name),
      corners(std::move(corners)),
      triangles(std::move(triangles)) {
    Changed();
}

Own<Mesh> Mesh::Copy() const {
    return Make<Mesh>(ResourcePath(), corners, triangles);
}

void Mesh::SetCorners(std::vector<Corner> newCorners) {
    corners = std::move(newCorners);
    Changed();
}

void Mesh::SetTexture(std::span<const glm::vec2> points) {
    for (std::size_t i = 0; i < std::min(points.size(), corners.size()); ++i) corners[i].texture = points[i];
    Changed();
}

void Mesh::Changed() {
    static std::uint64_t last = 0;
    version = ++last;
    bounds = {};
    for (const Corner& corner : corners) bounds.Add(corner.position);
}
