/*
 * Offers both ways of loading a scene and keeps no state between calls.
 */
#pragma once
#include "engine/scene/Host.h"
#include "game/services/ISceneLoadService.h"

class SceneLoadService : public Host, public ISceneLoadService {
public:
    void Load(std::string_view scene, const Callback<>& preLoad, Callback<> afterLoad) override;
    void Load(std::string_view scene, AsyncResult<> result) override;
};
