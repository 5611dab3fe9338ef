#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Curve.h"
#include "engine/ui/Graphic.h"

// Fades something by a curve each time it is switched on, also while the game stands still.
class AlphaCurveAnimation : public Component {
public:
    Ref<Graphic> graphic;
    Curve curve; // of its opacity, by seconds

    void Fields(FieldList& f) override {
        f("graphic", graphic);
        f("curve", curve);
    }

protected:
    void Enabled() override { start = Clock::RealTime(); }
    void Frame() override { graphic->color.a = curve.At(static_cast<float>(Clock::RealTime() - start)); }

private:
    double start = 0;
};
