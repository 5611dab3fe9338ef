#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

// Draws the eye to the starter pack: its timer grows and shrinks, and the rays behind it turn. What has no
// duration stands still.
class StarterPackAnimation : public Component {
public:
    void Activate(bool activate);

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> timerTransform;
    Ref<SceneObject> raysTransform;
    float scaleTarget = 1;
    float scaleDuration = 0;
    float rotateDuration = 0;
    Tween scaling;
    Tween rotation;
};
