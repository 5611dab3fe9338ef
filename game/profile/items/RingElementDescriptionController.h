#pragma once
#include "engine/scene/SceneObject.h"

#include <string>

class Button;
class LocalizedUIText;

// A bubble above a ring that tells what it is and how it is won. A press anywhere closes it.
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
    Ref<SceneObject> panelWithText;
    Ref<SceneObject> tail; // points at the ring, also where the bubble has to stay beside it
    Ref<LocalizedUIText> name;
    Ref<LocalizedUIText> description;
    Ref<Button> button; // fills the window behind the bubble
};
