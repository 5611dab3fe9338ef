#pragma once
#include "engine/scene/SceneObject.h"

// The answers to what players often ask, which can be put away.
class ScreenFaq : public Component {
public:
    void Hide();

    void Fields(FieldList& f) override { f.Action("Hide", &ScreenFaq::Hide); }

private:
    Routine Leave();

    Handle leaving;
};
