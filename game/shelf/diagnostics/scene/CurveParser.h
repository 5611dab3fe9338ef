#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Curve.h"

#include <string>
#include <vector>

struct CurvePoint {
    float x = 0;
    float y = 0;

    void Fields(FieldList& f) {
        f("x", x);
        f("y", y);
    }
};

struct CurvePointListWrapper {
    std::vector<CurvePoint> points;

    void Fields(FieldList& f) { f("points", points); }
};

// Writes a curve down as JSON, point by point from 0 to 1, where it ends at 1.
class CurveParser : public Component {
public:
    Curve curve;
    std::string json;
    float step = 0.05f;

    void ParseCurve();

    void Fields(FieldList& f) override;
};
