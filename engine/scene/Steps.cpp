/*
 * Keeps the enabled components in two lists and calls their steps from there. RunFirst moves
 * newcomers to the running list and starts them; Run and RunLate then go over the running ones. A
 * component's turn is its index in the list that isStarted selects, so removal only empties that
 * slot, and the gaps are closed in RunFirst, when no loop is going over the running list. Layout
 * and destruction have queues of their own, which are worked off by RunLayout and RunDestruction.
 */
#include "engine/scene/Steps.h"

#include "engine/scene/Component.h"
#include "engine/scene/Errors.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <utility>

namespace {

// Layouts may change each other's rectangles; a circle of them must not hang the frame.
constexpr int maxLayoutRounds = 16;

std::vector<Component*> newcomers; // enabled, but not yet started
std::vector<Component*> running;   // null where one was disabled
bool hasGaps = false;
std::vector<Ref<Host>> marked;
std::vector<Ref<SceneObject>> unresolved;
std::vector<Ref<SceneObject>> resized;

template<class Step>
void ForRunning(Step&& step) {
    // The count is taken once, so a component appended during a step waits for the next one.
    // Indices are used because appending may move the vector's storage.
    for (std::size_t i = 0, count = running.size(); i < count; ++i) {
        if (running[i]) step(*running[i]);
    }
}

// A step that goes over each of them, also when it changes the list.
template<class Step>
void ForAll(Step&& step) {
    std::vector<Ref<Component>> all;
    for (Component* component : running) all.push_back(component);
    for (Component* component : newcomers) all.push_back(component);
    for (const Ref<Component>& component : all) {
        if (component) Errors::Guard(*component, [&] { step(*component); });
    }
}

}

void Steps::Append(std::vector<Component*>& list, Component& component) {
    component.turn = list.size();
    list.push_back(&component);
}

void Steps::Add(Component& component) {
    // One that was started before and is enabled again goes to the end of the running list, and
    // Started is not called a second time.
    Append(component.isStarted ? running : newcomers, component);
}

void Steps::Remove(Component& component) {
    (component.isStarted ? running : newcomers)[component.turn] = nullptr;
    hasGaps = true;
}

void Steps::CloseGaps() {
    if (!std::exchange(hasGaps, false)) return;
    std::erase(running, nullptr);
    // Remove relies on turn: when A, null, C becomes A, C, the turn of C must go from 2 to 1, or
    // another slot would be emptied later.
    for (std::size_t i = 0; i < running.size(); ++i) running[i]->turn = i;
}

void Steps::RunFirst() {
    // The size is read anew each time, so components enabled by a Started call are started in this
    // same run.
    for (std::size_t i = 0; i < newcomers.size(); ++i) {
        Component* component = newcomers[i];
        if (!component) continue;
        // List, turn and isStarted all change before Started is called, so a component that
        // disables itself there is removed from the running list at its new index.
        newcomers[i] = nullptr;
        Append(running, *component);
        component->isStarted = true;
        Errors::Guard(*component, [=] { component->Started(); });
    }
    newcomers.clear();
    CloseGaps();
}

void Steps::Run() {
    ForRunning([](Component& component) { Errors::Guard(component, [&] { component.Frame(); }); });
}

void Steps::RunLate() {
    ForRunning([](Component& component) { Errors::Guard(component, [&] { component.LateFrame(); }); });
}

void Steps::AddUnresolved(SceneObject& object) {
    unresolved.push_back(&object);
}

void Steps::AddResized(SceneObject& object) {
    resized.push_back(&object);
}

void Steps::RunLayout() {
    static std::vector<Ref<SceneObject>> now;
    for (int round = 0; round < maxLayoutRounds && !(unresolved.empty() && resized.empty()); ++round) {
        // Takes the queue and leaves an empty one, so whatever is added while this loop runs waits
        // for the next round. What still waits after the last round stays queued for the next
        // call.
        now.swap(unresolved);
        for (const Ref<SceneObject>& object : now) {
            if (object) object->ResolveAll();
        }
        now.clear();
        now.swap(resized);
        for (const Ref<SceneObject>& object : now) TellResized(object);
        now.clear();
    }
}

void Steps::TellResized(Ref<SceneObject> object) {
    // RectangleChanged may destroy the object or change its components, so both are checked again
    // before each call.
    for (std::size_t i = 0; object && i < object->components.size(); ++i) {
        Component& component = *object->components[i];
        if (component.isEnabled) Errors::Guard(component, [&] { component.RectangleChanged(); });
    }
}

void Steps::Destroy(Ref<Host> target) {
    marked.push_back(target);
}

void Steps::RunDestruction() {
    // Goes by index and reads the size each time, because destroying one may mark others, which
    // then go in the same run.
    for (std::size_t i = 0; i < marked.size(); ++i) {
        Host* host = marked[i].Get();
        if (auto* object = dynamic_cast<SceneObject*>(host)) {
            object->DestroyNow();
        } else if (auto* component = dynamic_cast<Component*>(host)) {
            component->object->Remove(*component);
        }
    }
    marked.clear();
}

void Steps::TellFocus(bool hasFocus) {
    ForAll([=](Component& component) { component.FocusChanged(hasFocus); });
}
void Steps::TellPaused(bool isPaused) {
    ForAll([=](Component& component) { component.Paused(isPaused); });
}
void Steps::TellQuitting() {
    ForAll([](Component& component) { component.Quitting(); });
}
