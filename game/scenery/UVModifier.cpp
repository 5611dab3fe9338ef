#include "game/scenery/UVModifier.h"

#include "engine/draw/MeshView.h"
#include "engine/scene/SceneObject.h"
#include "game/table/Bone.h"

namespace {

constexpr float cell = 0.25f; // of the picture of faces

// From the cell where the tile's shape has a half to the one with these pips.
glm::vec2 ToCell(int pips) {
    if (pips == 0) return {3 * cell, 0};
    if (pips < 4) return {static_cast<float>(pips - 1) * cell, 0};
    return {static_cast<float>(pips - 4) * cell, -2 * cell};
}

}

void UVModifier::SetBoneTexture(const Bone& bone) {
    Shared<Mesh>& shape = Object().Get<MeshView>()->mesh;
    shape = Mesh::Load(shape->ResourcePath()); // as it was before it showed others
    Mesh& mesh = shape.OwnCopy();
    std::vector<glm::vec2> points;
    for (const Mesh::Corner& corner : mesh.Corners()) {
        points.push_back(corner.texture);
        if (corner.texture.x > cell || corner.texture.y < 2 * cell) continue;
        points.back() += ToCell(corner.texture.y >= 3 * cell ? bone.Bottom() : bone.Top());
    }
    mesh.SetTexture(points);
}
