/*
 * Keeps a list of the mesh views that are switched on, and a counter that moves on at each arrival
 * and departure, so that a caller can compare numbers instead of lists.
 */
#include "engine/draw/MeshView.h"

#include "engine/scene/SceneObject.h"

namespace {

std::vector<MeshView*> active;
std::uint64_t changes = 0;

}

const std::vector<MeshView*>& MeshView::Active() {
    return active;
}

std::uint64_t MeshView::Changes() {
    return changes;
}

void MeshView::Enabled() {
    active.push_back(this);
    ++changes;
}

void MeshView::Disabled() {
    std::erase(active, this);
    ++changes;
}

Box MeshView::WorldBounds() const {
    return mesh->Bounds().In(Object().World());
}

void MeshView::Fields(FieldList& f) {
    f("mesh", mesh);
    f("material", material);
    f("color", color);
}
