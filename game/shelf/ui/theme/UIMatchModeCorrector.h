#pragma once
#include "engine/ui/Canvas.h"

// Lets a canvas keep its height on a lying phone and its width on an upright one, so that nothing becomes too
// small. Needs a UISafeAreaScreenEvent beside it.
class UIMatchModeCorrector : public Component {
public:
    Canvas::Match matchHeight = Canvas::Match::Height;
    Canvas::Match matchWidth = Canvas::Match::Width;

    void Fields(FieldList& f) override {
        f("matchHeight", matchHeight);
        f("matchWidth", matchWidth);
    }

protected:
    void Created() override;

private:
    void ApplyCanvasScale();

    Ref<Canvas> canvasScaler;
};
