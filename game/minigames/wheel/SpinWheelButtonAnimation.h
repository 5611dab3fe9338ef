#pragma once
#include "engine/scene/SceneObject.h"

// Shows the two wheels of the spin button by turns: every few seconds the one behind takes the place of the
// one in front.
class SpinWheelButtonAnimation : public Component {
public:
    void StartAnimation();
    void FinishAnimation();

    void Fields(FieldList& f) override;

private:
    Routine Alternate();

    Ref<SceneObject> defaultView;
    Ref<SceneObject> premiumView;
    float bigViewScale = 1.2f;
    float smallViewScale = 0.7f;
    Handle cycle;
};
