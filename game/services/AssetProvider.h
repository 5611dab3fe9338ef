/*
 * Provides scene objects through the asset interface: CreateObject makes them from templates, and
 * Release destroys them.
 */
#pragma once
#include "game/services/IAssetProvider.h"

class AssetProvider : public Host, public IAssetProvider {
public:
    void Release(SceneObject& object) override { object.Destroy(); }

private:
    SceneObject& CreateObject(std::string_view path, Ref<SceneObject> parent) override;
};
