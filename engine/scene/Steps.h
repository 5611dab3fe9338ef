#pragma once
#include "engine/scene/Host.h"

#include <cstddef>
#include <vector>

class Component;
class SceneObject;

// Leads the components through the steps of a frame, in the order in which they were enabled.
class Steps {
public:
    static void RunFirst();
    static void Run();
    static void RunLate();
    // Tells components whose rectangle has another size than in the frame before.
    static void RunLayout();
    // Takes out what was marked to be destroyed.
    static void RunDestruction();

    static void TellFocus(bool hasFocus);
    static void TellPaused(bool isPaused);
    static void TellQuitting();

private:
    friend class Component;
    friend class SceneObject;

    static void Add(Component& component);
    static void Remove(Component& component);
    static void Append(std::vector<Component*>& list, Component& component);
    static void CloseGaps();
    static void Destroy(Ref<Host> target);
    static void AddUnresolved(SceneObject& object);
    static void AddResized(SceneObject& object);
    static void TellResized(Ref<SceneObject> object);
};
