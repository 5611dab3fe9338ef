#include "game/table/SampleTile.h"

#include "engine/draw/MeshView.h"
#include "engine/scene/SceneObject.h"

namespace {

// From the cell of the face picture where the tile's mesh has a half to the one with these pips.
glm::vec2 ToCell(float pips) {
    if (pips == 0) return {0.75f, 0};
    return pips < 4 ? glm::vec2((pips - 1) * 0.25f, 0) : glm::vec2((pips - 4) * 0.25f, -0.5f);
}

}

void SampleTile::Created() {
    Show(pips);
}

void SampleTile::Show(glm::vec2 newPips) {
    pips = newPips;
    Shared<Mesh>& shape = Object().Get<MeshView>()->mesh;
    shape = Mesh::Load(shape->ResourcePath()); // as it was before it showed others
    Mesh& mesh = shape.OwnCopy();
    std::vector<glm::vec2> points;
    for (const Mesh::Corner& corner : mesh.Corners()) {
        const bool isFace = corner.texture.x < 0.25f && corner.texture.y > 0.5f;
        points.push_back(corner.texture);
        if (isFace) points.back() += ToCell(corner.texture.y > 0.75f ? pips.y : pips.x);
    }
    mesh.SetTexture(points);
}

void SampleTile::Fields(FieldList& f) {
    f("pips", pips);
}
