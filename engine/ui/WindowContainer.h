#pragma once
#include "engine/scene/SceneObject.h"

#include <string>
#include <string_view>

// Where windows are put, by name. A container is there as long as the game runs; its windows lie over the
// present scene and go with it.
class WindowContainer : public Host {
public:
    // Made when it is first asked for. Those made later lie in front.
    static Ref<WindowContainer> Named(std::string_view name);
    static Ref<WindowContainer> Default() { return Named("Windows"); }

    // The object that its windows are children of.
    SceneObject& Root();

    WindowContainer(std::string_view name, int order) : name(name), order(order) {}

private:
    std::string name;
    int order; // of its canvas
    Ref<SceneObject> root;
};
