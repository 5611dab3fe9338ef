#include "engine/scene/Component.h"

#include "engine/scene/Errors.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Steps.h"

SceneObject& Component::Object() const {
    if (IsEnded()) throw MissingObject(typeid(*this));
    return *object;
}

std::string Component::Path() const { return object->Path() + " " + Errors::TypeName(typeid(*this)); }

bool Component::MayRunRoutines() const { return !IsEnded() && object->isActiveInHierarchy; }

void Component::SetOn(bool newIsOn) {
    isOn = newIsOn;
    UpdateEnabled();
}

void Component::Destroy() { Steps::Destroy(this); }

void Component::Create() {
    if (isCreated) return;
    isCreated = true;
    Errors::Guard(*this, [this] { Created(); });
}

void Component::UpdateEnabled() {
    const bool isWanted = isOn && isCreated && !IsEnded() && object->isActiveInHierarchy;
    if (isWanted == isEnabled) return;
    isEnabled = isWanted;
    if (isEnabled) {
        Steps::Add(*this);
        Errors::Guard(*this, [this] { Enabled(); });
    } else {
        Steps::Remove(*this);
        Errors::Guard(*this, [this] { Disabled(); });
    }
}
