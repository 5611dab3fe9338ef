/*
 * Carries a component through its life: Join ties it to its object, TellCreated and TellDestroyed
 * move its state on, and UpdateEnabled works out whether it is enabled now. The state is changed
 * first, and then the derived class's method runs under Errors::Guard.
 */
#include "engine/scene/Component.h"

#include "engine/scene/Errors.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Steps.h"

#include <utility>

SceneObject& Component::Object() const {
    if (IsEnded()) throw MissingObject(typeid(*this));
    return *object;
}

std::string Component::Path() const {
    const std::string name = Errors::TypeName(typeid(*this));
    return IsEnded() ? name : object->Path() + " " + name;
}

bool Component::MayRunRoutines() const {
    return !IsEnded() && object->isActiveInHierarchy;
}

void Component::SetOn(bool newIsOn) {
    isOn = newIsOn;
    UpdateEnabled();
}

void Component::Destroy() {
    Steps::Destroy(this);
}

void Component::Join(SceneObject& newObject, Component* (*newCreateAnother)()) {
    object = &newObject;
    createAnother = newCreateAnother;
    object->components.push_back(this);
}

void Component::TellCreated() {
    // May be called again and again, yet Created runs once.
    if (life != Life::New) return;
    life = Life::Created;
    Errors::Guard(*this, [this] { Created(); });
}

void Component::TellDestroyed() {
    const Life before = std::exchange(life, Life::Destroyed);
    // One that is still New gets no Destroyed, and a second call finds the state Destroyed and
    // does nothing.
    if (before == Life::Created || before == Life::Leaving) Errors::Guard(*this, [this] { Destroyed(); });
}

void Component::UpdateEnabled() {
    const bool isWanted = isOn && life == Life::Created && !IsEnded() && object->isActiveInHierarchy;
    // Callers need not know whether anything changed: Enabled and Disabled run only when the
    // result differs from the last one.
    if (isWanted == isEnabled) return;
    isEnabled = isWanted;
    if (isEnabled) {
        Steps::Add(*this);
        Errors::Guard(*this, [this] { Enabled(); });
    } else {
        Steps::Remove(*this);
        StopListening();
        Errors::Guard(*this, [this] { Disabled(); });
    }
}
