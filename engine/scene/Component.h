#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/Host.h"

#include <string>

class SceneObject;

// A part of what an object is or does. It sits on one object for its whole life.
//
// Its steps, in their order: Created and Enabled when its object is first active in the hierarchy (object by
// object, parents first); Started once, before its first Frame; Frame and LateFrame in every frame; Disabled
// and Destroyed. Switched off, it gets no frames and is not drawn, while its routines go on.
class Component : public Host {
public:
    // The object it sits on. Throws MissingObject once the component was destroyed.
    SceneObject& Object() const;

    bool IsOn() const { return isOn; }
    void SetOn(bool isOn);
    // On, and its object is active in the hierarchy.
    bool IsActive() const { return isEnabled; }

    // Takes effect at the end of the frame.
    void Destroy();

    // What it consists of, for templates and copies. A derived class lists its base's fields first.
    virtual void Fields(FieldList&) {}

    std::string Path() const override;

protected:
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void Frame() {}
    virtual void LateFrame() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

    virtual void RectangleChanged() {}
    virtual void FocusChanged(bool /*hasFocus*/) {}
    virtual void Paused(bool /*isPaused*/) {}
    virtual void Quitting() {}

    bool MayRunRoutines() const override;

private:
    friend class Copier;
    friend class SceneObject;
    friend class Steps;
    friend class TemplateReader;

    enum class Life : std::uint8_t { New, Created, Leaving, Destroyed };

    void Join(SceneObject& newObject, Component* (*newCreateAnother)());
    void TellCreated();
    void TellDestroyed();
    void UpdateEnabled();

    SceneObject* object = nullptr;
    Component* (*createAnother)() = nullptr; // a new one of its class, for copies
    std::size_t turn = 0;                    // its place among those that Steps leads
    Life life = Life::New;
    bool isOn = true;
    bool isEnabled = false;
    bool isStarted = false;
};
