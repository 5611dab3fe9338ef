#pragma once
#include "engine/scene/Template.h"

#include <string>
#include <string_view>
#include <vector>

// The places of a scene under which others put what they make, by name or by number.
class RootPointsHandler : public Component {
public:
    struct RootPoint {
        std::string id;
        Ref<SceneObject> rootTransform;

        void Fields(FieldList& f) {
            f("id", id);
            f("rootTransform", rootTransform);
        }
    };

    struct Manner {
        bool isClearChildren = false; // in place of what lies there
        // Stays where it is in the world. Else it comes to lie right at the place, in its own size.
        bool isWorldPositionsStays = false;
    };

    std::vector<RootPoint> rootPoints;

    // False if there is no such place.
    bool SetSceneObjectParent(std::string_view id, SceneObject& child, const Manner& manner);
    bool SetSceneObjectParent(int id, SceneObject& child, const Manner& manner);

    // The new object; none if there is no such place or no template.
    template<class Id>
    Ref<SceneObject> InstantiateSceneObjectUnderParent(Id id, const Ref<Template>& child,
                                                       const Manner& manner) {
        if (!child) return nullptr;
        SceneObject& object = child->Create();
        if (SetSceneObjectParent(id, object, manner)) return &object;
        object.Destroy();
        return nullptr;
    }

    void Fields(FieldList& f) override { f("rootPoints", rootPoints); }
};
