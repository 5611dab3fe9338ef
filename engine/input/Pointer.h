#pragma once
#include "engine/scene/Errors.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

// What a finger or the mouse does to an object. Positions are in pixels from the lower left of the screen.
struct PointerEvent {
    int finger = 0; // 0 is the first one down, or the mouse
    glm::vec2 position{0};
    glm::vec2 change{0}; // since the last event of this finger
    glm::vec2 pressPosition{0};
    glm::vec3 worldPosition{0}; // where it met the object
    Ref<SceneObject> target;    // what is under it
    Ref<SceneObject> pressed;   // what it went down on
    bool isDrag = false;
};

// A component hears of what it has the interface for, while it is active, and of the end of it in any case.
// An event goes to the object under the pointer, or else to the nearest above it that has such a component.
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

// Asked when a finger goes down on it or on something in it. True: it drags at once, and nothing under the
// finger is pressed. So a list that runs is caught, and no row of it is clicked.
struct IDragCatch {
    virtual ~IDragCatch() = default;
    virtual bool CatchesDrag(const PointerEvent& event) = 0;
};
// The mouse's wheel; the change is in notches.
struct IPointerWheel {
    virtual ~IPointerWheel() = default;
    virtual void PointerWheel(const PointerEvent& event) = 0;
};

// The one pointer system for the interface and for 3D objects: what is in front on the screen comes first,
// the interface before the world. A finger that has moved more than a little drags, if something under it
// takes drags; what it went down on is then let go. On release: up, then click, then the end of a drag; no
// click after a drag. Enter and exit come only while a finger is down, with the mouse too.
class Pointer {
public:
    static bool IsInputOn();
    static void SetInputOn(bool isOn); // off: fingers let go, and nothing more of them reaches the game
    // Off: while one finger is down, others are ignored. On at the start.
    static void SetSeveralFingers(bool areHeard);

    // What the window, a test or `./play --tap` does. Handled in the next frame.
    static void Press(int finger, glm::vec2 position);
    static void Move(int finger, glm::vec2 position);
    static void Release(int finger, glm::vec2 position);
    static void Cancel(int finger); // up and end of drag, but no click
    static void Wheel(glm::vec2 position, glm::vec2 notches);

    // Raised for each finger that goes down, wherever: what is open beside it closes.
    static inline Event<const PointerEvent&> OnPressed;

    // How far a finger may stray before it drags, in pixels: 1.3 millimetres on a phone.
    static float DragThreshold();

    // What is under a point of the screen, the frontmost first.
    static Ref<SceneObject> ObjectAt(glm::vec2 position);

    // The object, or the nearest above it, that has an active component of one of these interfaces.
    template<class... Interfaces>
    static Ref<SceneObject> TakerOf(Ref<SceneObject> object) {
        for (SceneObject* at = object.Get(); at; at = at->Parent()) {
            for (Component* component : at->Components()) {
                if (component->IsActive() && (dynamic_cast<Interfaces*>(component) || ...)) return at;
            }
        }
        return nullptr;
    }

    // Hands an event on, or makes one: Pointer::Send(object, &IDrag::Drag, event). Whether somebody took it.
    template<class Interface>
    static bool Send(Ref<SceneObject> object, void (Interface::*operation)(const PointerEvent&),
                     const PointerEvent& event) {
        const Ref<SceneObject> taker = TakerOf<Interface>(object);
        for (std::size_t i = 0; taker && i < taker->Components().size(); ++i) {
            Component& component = *taker->Components()[i];
            auto* const heard = dynamic_cast<Interface*>(&component);
            if (!heard || !component.IsActive()) continue;
            Errors::Guard(component, [&] { (heard->*operation)(event); });
        }
        return bool(taker);
    }
};
