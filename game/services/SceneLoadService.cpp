/*
 * Hands scene changes to Scenes and reports their end through a callback or an AsyncResult.
 */
#include "game/services/SceneLoadService.h"

#include "engine/scene/Scenes.h"

#include <utility>

void SceneLoadService::Load(std::string_view scene, const Callback<>& preLoad, Callback<> afterLoad) {
    // Runs to its end before the load is asked for.
    preLoad();
    Scenes::Load(scene, std::move(afterLoad));
}

void SceneLoadService::Load(std::string_view scene, AsyncResult<> result) {
    // Captured by copy, since the callback may run after this call has returned.
    Scenes::Load(scene, [result] { result.Complete(); });
}
