/*
 * Samples the curve into points and stores them as JSON text in a field of the component.
 */
#include "game/shelf/diagnostics/scene/CurveParser.h"

#include "engine/text/Json.h"

void CurveParser::ParseCurve() {
    CurvePointListWrapper sampled;
    // A step of 0.5 samples 0, 0.5 and 1. A step of zero or less would never reach 1, so it skips
    // the loop.
    for (float time = 0; time <= 1 && step > 0; time += step)
        sampled.points.push_back({time, curve.At(time)});
    sampled.points.push_back({1, 1});
    json = Json::From(sampled).Print(true);
}

void CurveParser::Fields(FieldList& f) {
    f("curve", curve);
    f("json", json);
    f("step", step);
    f.Action("ParseCurve", &CurveParser::ParseCurve);
}
