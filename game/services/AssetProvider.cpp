/*
 * Creates an object from the template at a path, under the given parent.
 */
#include "game/services/AssetProvider.h"

#include "engine/scene/Template.h"

SceneObject& AssetProvider::CreateObject(std::string_view path, Ref<SceneObject> parent) {
    return Template::Load(path)->Create(parent);
}
