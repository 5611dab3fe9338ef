#pragma once
#include "engine/scene/SceneObject.h"

// How far something has come: its fill grows from the left. A new value is reached in a moment, not at once.
class ProgressBar : public Component {
public:
    float value = 0; // from 0 to 1
    Ref<SceneObject> fill;
    bool isSmooth = true;

    void SetValue(float newValue) { value = newValue; }

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Frame() override;
    void RectangleChanged() override;

private:
    void Show();

    float shown = 0;
};
