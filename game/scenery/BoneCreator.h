#pragma once
#include "engine/scene/SceneObject.h"

struct Bone;

// Makes tiles as the player has chosen them to look.
class BoneCreator {
public:
    static SceneObject& Create(const Bone& bone, Ref<SceneObject> parent = nullptr);
};
