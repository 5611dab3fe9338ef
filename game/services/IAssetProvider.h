#pragma once
#include "engine/scene/SceneObject.h"

#include <string_view>

// Makes objects from what the game came with, by their resource path.
class IAssetProvider {
public:
    virtual ~IAssetProvider() = default;

    // At the top of the scene without a parent. Empty if the topmost object has no such component.
    template<class T>
    Ref<T> Create(std::string_view path, Ref<SceneObject> parent = nullptr) {
        return CreateObject(path, parent).Get<T>();
    }
    virtual void Release(SceneObject& object) = 0;

protected:
    virtual SceneObject& CreateObject(std::string_view path, Ref<SceneObject> parent) = 0;
};
