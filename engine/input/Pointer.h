#pragma once
#include "engine/scene/SceneObject.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

// What a finger or the mouse does to an object. Positions are in pixels from the lower left of the screen.
struct PointerEvent {
    int finger = 0;              // 0 is the first one down, or the mouse
    glm::vec2 position{0};
    glm::vec2 change{0};         // since the last event of this finger
    glm::vec2 pressPosition{0};
    glm::vec3 worldPosition{0};  // where it met the object
    Ref<SceneObject> target;     // what is under it
    Ref<SceneObject> pressed;    // what it went down on
    bool isDrag = false;
};

// A component hears of what it has the interface for. An event goes to the object under the pointer or, if that
// has no such component, to the nearest above it that has.
struct IPointerDown {
    virtual ~IPointerDown() = default;
    virtual void PointerDown(const PointerEvent& event) = 0;
};
struct IPointerUp {
    virtual ~IPointerUp() = default;
    virtual void PointerUp(const PointerEvent& event) = 0;
};
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void PointerClick(const PointerEvent& event) = 0;
};
struct IPointerEnter {
    virtual ~IPointerEnter() = default;
    virtual void PointerEnter(const PointerEvent& event) = 0;
};
struct IPointerExit {
    virtual ~IPointerExit() = default;
    virtual void PointerExit(const PointerEvent& event) = 0;
};
struct IDragBegin {
    virtual ~IDragBegin() = default;
    virtual void DragBegin(const PointerEvent& event) = 0;
};
struct IDrag {
    virtual ~IDrag() = default;
    virtual void Drag(const PointerEvent& event) = 0;
};
struct IDragEnd {
    virtual ~IDragEnd() = default;
    virtual void DragEnd(const PointerEvent& event) = 0;
};

// The one pointer system for the interface and for 3D objects: what is in front on the screen comes first, the
// interface before the world. On release: up, then click, then the end of a drag; no click after a drag.
class Pointer {
public:
    static bool IsInputOn();
    static void SetInputOn(bool isOn); // off: nothing of a player's fingers reaches the game

    // What the window, a test or `./play --tap` does. Handled in the next frame.
    static void Press(int finger, glm::vec2 position);
    static void Move(int finger, glm::vec2 position);
    static void Release(int finger, glm::vec2 position);
    static void Cancel(int finger); // up and end of drag, but no click

    // What is under a point of the screen, the frontmost first.
    static Ref<SceneObject> ObjectAt(glm::vec2 position);

    // Hands an event on: Pointer::Send(object, &IDrag::Drag, event). Whether somebody took it.
    template<class Interface>
    static bool Send(Ref<SceneObject> object, void (Interface::*operation)(const PointerEvent&),
                     const PointerEvent& event) {
        const Ref<Interface> target = object ? object->GetUp<Interface>() : nullptr;
        if (target) (target.Get()->*operation)(event);
        return bool(target);
    }
};
