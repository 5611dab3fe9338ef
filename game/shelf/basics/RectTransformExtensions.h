#pragma once
#include "engine/scene/SceneObject.h"

// Places of interface objects, beyond what every object can be told.
class RectTransformExtensions {
public:
    // Puts one of its corners there: 0 0 is the lower left one, 1 1 the upper right one.
    static void SetCornerPosition(SceneObject& object, glm::vec2 corner, glm::vec2 position) {
        const glm::vec2 toPivot = (object.Place().pivot - corner) * object.Size();
        object.SetPosition(glm::vec3(position + toPivot, object.Position().z));
    }
    static void SetPivotAndAnchors(SceneObject& object, glm::vec2 point) {
        ::Place place = object.Place();
        place.pivot = place.anchorMin = place.anchorMax = point;
        object.SetPlace(place);
    }
};
