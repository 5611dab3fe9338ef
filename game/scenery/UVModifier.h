#pragma once
#include "engine/scene/Component.h"

struct Bone;

// Shows the pips of a tile: its two halves are moved over the picture of all faces.
class UVModifier : public Component {
public:
    void SetBoneTexture(const Bone& bone);
};
