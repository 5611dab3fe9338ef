#pragma once
#include "engine/scene/Component.h"

#include <cstdint>

class MeshView;

// What darkens the cloth under a tile, or the board of the boneyard. The higher the tile is over the cloth, the
// fainter its shadow.
class BoneShadow : public Component {
public:
    Ref<const SceneObject> ShadowParent; // the tile; none while it is free

    void Follow(const SceneObject& tile, bool isInBoneyard);

protected:
    void LateFrame() override;

private:
    void Place();

    bool liesOnBoard = false;
    std::uint32_t placeVersion = 0; // of the tile when the shadow was placed
};
