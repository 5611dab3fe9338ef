#pragma once
#include "engine/scene/Component.h"

#include <cstdint>

class MeshView;

// What is darker around a tile: the cloth on which it lies, or whatever is seen below one that is held, flies
// or lies on the boneyard's board. The higher a tile hops over the cloth, the fainter its shadow there.
class BoneShadow : public Component {
public:
    Ref<const SceneObject> ShadowParent; // the tile; none while it is free

    void Follow(const SceneObject& tile, bool isOffCloth);

protected:
    void LateFrame() override;

private:
    void Place();

    bool isOffCloth = false;
    std::uint32_t placeVersion = 0; // of the tile when the shadow was placed
};
