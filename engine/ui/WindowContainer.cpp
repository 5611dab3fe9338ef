/*
 * Hands out window containers by name, making each at its first request, and builds the canvas
 * object when Root needs it.
 */
#include "engine/ui/WindowContainer.h"

#include "engine/ui/Canvas.h"

#include <vector>

namespace {

constexpr int firstOrder = 100; // in front of the canvases of scenes

}

Ref<WindowContainer> WindowContainer::Named(std::string_view name) {
    // Never freed, so the containers stay valid even while other statics are destroyed at exit.
    static auto& containers = *new std::vector<Own<WindowContainer>>;
    for (const Own<WindowContainer>& container : containers) {
        if (container->name == name) return container.get();
    }
    // The first container gets 100, the second 101, and so on.
    const int order = firstOrder + static_cast<int>(containers.size());
    return containers.emplace_back(Make<WindowContainer>(name, order)).get();
}

SceneObject& WindowContainer::Root() {
    // Tested on each call, since the container outlasts a scene but its windows do not.
    if (root) return *root;
    root = &SceneObject::New(name);
    root->MakeInterface();
    root->Add<Canvas>().order = order;
    return *root;
}
