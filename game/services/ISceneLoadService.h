#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Callback.h"

#include <string_view>

// Replaces the present scene by another.
class ISceneLoadService {
public:
    virtual ~ISceneLoadService() = default;

    virtual void Load(std::string_view scene, const Callback<>& preLoad, Callback<> afterLoad) = 0;
    // Done when the scene is there.
    virtual void Load(std::string_view scene, AsyncResult<> result) = 0;
};
