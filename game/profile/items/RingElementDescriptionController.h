#pragma once
#include "engine/scene/SceneObject.h"

#include <string>

class LocalizedUIText;
struct PointerEvent;

// A bubble above a ring that tells what it is and how it is won. A press anywhere closes it, and does besides
// what it does without one.
class RingElementDescriptionController : public Component {
public:
    // Both texts are keys.
    void ShowDescription(Ref<SceneObject> point, const std::string& newDescription,
                         const std::string& newName);
    void HideDescription();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void HandlePress(const PointerEvent& event);

    Ref<SceneObject> panelWithText;
    Ref<SceneObject> tail; // points at the ring, also where the bubble has to stay beside it
    Ref<LocalizedUIText> name;
    Ref<LocalizedUIText> description;
    Ref<SceneObject> area; // the window, in which the bubble stays
};
