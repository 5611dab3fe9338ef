#pragma once
#include "engine/scene/Tween.h"

// Takes the picture behind the menu out of focus while something lies over it. It sits beside that picture,
// which has a material with a blur.
class BlurBackground : public Component {
public:
    void Show();
    void Hide();
    // From the present blur. The picture is switched off at the end if it is not to stay.
    void DoFade(float endValue, float duration, bool activeBackOnComplete = true);

    void Fields(FieldList& f) override;

private:
    void SetSize(float size);

    Tween fade;
};
