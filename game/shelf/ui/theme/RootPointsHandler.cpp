/*
 * Puts an object under one of a list of places. The lookup by name only finds an index, and the
 * overload by number does the work for both.
 */
#include "game/shelf/ui/theme/RootPointsHandler.h"

#include <algorithm>

bool RootPointsHandler::SetSceneObjectParent(std::string_view id, SceneObject& child, const Manner& manner) {
    // A name that is not found gives the index just past the last, which the range check of the
    // other overload turns into false.
    const auto found = std::ranges::find(rootPoints, id, &RootPoint::id);
    return SetSceneObjectParent(static_cast<int>(found - rootPoints.begin()), child, manner);
}

bool RootPointsHandler::SetSceneObjectParent(int id, SceneObject& child, const Manner& manner) {
    if (id < 0 || id >= static_cast<int>(rootPoints.size())) return false;
    const Ref<SceneObject> parent = rootPoints[static_cast<std::size_t>(id)].rootTransform;
    if (!parent) return false;
    // Has to come before SetParent, or the new child would be destroyed along with the old ones.
    if (manner.isClearChildren) {
        for (SceneObject* old : parent->Children()) old->Destroy();
    }
    child.SetParent(parent, manner.isWorldPositionsStays);
    if (manner.isWorldPositionsStays) return true;
    child.SetPosition(glm::vec3(0));
    child.SetScale(1);
    return true;
}
