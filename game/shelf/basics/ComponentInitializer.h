#pragma once
#include "engine/scene/SceneObject.h"

#include <cstdint>

// Finds what a template has left out.
class ComponentInitializer {
public:
    // Where to look: on the object itself, and above or below it if asked.
    enum class GetComponentMode : std::uint8_t { Default, InParent, InChildren };

    template<class T>
    static void InitComponent(const Component& target, Ref<T>& field,
                              GetComponentMode mode = GetComponentMode::Default) {
        if (!field) field = GetComponent<T>(target, mode);
    }
    template<class T>
    static Ref<T> GetComponent(const Component& target, GetComponentMode mode) {
        const SceneObject& object = target.Object();
        if (mode == GetComponentMode::InParent) return object.GetUp<T>();
        if (mode == GetComponentMode::InChildren) return object.GetDown<T>();
        return object.Get<T>();
    }
};
