#pragma once
#include "engine/scene/Tween.h"

// Lets its object grow and shrink for as long as it is switched on.
class PulseAnimation : public Component {
public:
    float scale = 1;
    float duration = 1; // of one way, in seconds

    void Fields(FieldList& f) override {
        f("scale", scale);
        f("duration", duration);
    }

protected:
    void Enabled() override {
        Object().SetScale(1);
        tween = Tween::Scale(Object(), scale, duration)
                    .With(Ease::InOutQuad)
                    .Repeat(Tween::endless, Tween::Loop::BackAndForth);
    }
    void Disabled() override {
        tween.Stop();
        Object().SetScale(1);
    }

private:
    Tween tween;
};
