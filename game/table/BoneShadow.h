#pragma once
#include "engine/scene/Component.h"

#include <cstdint>

class MeshView;

// What darkens the cloth under a tile, or the board of the boneyard. The higher the tile is over them, the
// fainter its shadow.
class BoneShadow : public Component {
public:
    // What it falls on.
    enum class Ground : std::uint8_t {
        Cloth,
        Line,  // the tiles that lie on the cloth, and this between them
        Board, // of the boneyard, wherever that is
    };

    Ref<const SceneObject> ShadowParent; // the tile; none while it is free

    void Follow(const SceneObject& tile, Ground newGround);

protected:
    void LateFrame() override;

private:
    void Place();

    float GroundHeight(float tileHeight) const;

    Ground ground = Ground::Cloth;
    std::uint32_t placeVersion = 0; // of the tile when the shadow was placed
};
