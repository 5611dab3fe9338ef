#pragma once
#include "engine/scene/Classes.h"
#include "engine/scene/Curve.h"

// How a value goes from 0 to 1 while its animation does.
struct AnimationCurveParams {
    Curve curve;
    bool inverse = false; // runs backwards

    float Evaluate(float t) const { return curve.At(inverse ? 1 - t : t); }

    void Fields(FieldList& f) {
        f("curve", curve);
        f("inverse", inverse);
    }
};

// How something that was won comes into the middle of the screen, or leaves it.
class AnimationParams : public DataAsset {
public:
    using DataAsset::DataAsset;

    static Ref<AnimationParams> Load(std::string_view path) { return LoadData<AnimationParams>(path); }

    AnimationCurveParams translateCurve; // how far it is on its way
    AnimationCurveParams scaleCurve;
    float duration = 0; // in seconds

    void Fields(FieldList& f) override {
        f("translateCurve", translateCurve);
        f("scaleCurve", scaleCurve);
        f("duration", duration);
    }
};
