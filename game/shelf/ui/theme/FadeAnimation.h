#pragma once
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"

// Lets a picture come and go for as long as it is switched on.
class FadeAnimation : public Component {
public:
    Ref<Image> image;
    float duration = 1; // of one way, in seconds

    void Fields(FieldList& f) override {
        f("image", image);
        f("duration", duration);
    }

protected:
    void Enabled() override {
        image->color = unseen;
        tween = Tween::Field(*image, &Graphic::color, Color(), duration)
                    .With(Ease::InOutQuad)
                    .Repeat(Tween::endless, Tween::Loop::BackAndForth);
    }
    void Disabled() override {
        tween.Stop();
        if (image) image->color = unseen;
    }

private:
    static constexpr Color unseen{0, 0, 0, 0};

    Tween tween;
};
