#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Shared.h"
#include "engine/scene/Component.h"

#include <vector>

// Makes its object seen in the world, as a shape with a material:
//
//     <MeshView mesh="tile" material="table/Tile"/>
//
// Both may be changed for this object alone: view.material.OwnCopy().SetColor("_Color", grey).
class MeshView : public Component {
public:
    Shared<Mesh> mesh;
    Shared<Material> material;
    Color color; // multiplied with the material's _Color

    // The box around what is seen, along the world's axes.
    Box WorldBounds() const;

    // All that are on now, and a number that grows whenever one comes or goes.
    static const std::vector<MeshView*>& Active();
    static std::uint64_t Changes();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;
};
