#pragma once
#include "engine/scene/AsyncResult.h"

#include <functional>
#include <string_view>

// Replaces the present scene by another.
class ISceneLoadService {
public:
    virtual ~ISceneLoadService() = default;

    virtual void Load(std::string_view scene, const std::function<void()>& preLoad,
                      std::function<void()> afterLoad) = 0;
    // Done when the scene is there.
    virtual void Load(std::string_view scene, AsyncResult<> result) = 0;
};
