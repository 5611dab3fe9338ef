#pragma once
#include "engine/scene/Classes.h"
#include "engine/scene/Curve.h"

#include <string>
#include <vector>

// A range of the wheel's angle, in degrees.
struct AngleLimitsData {
    float minAngle = 0;
    float maxAngle = 0;

    bool IsInLimit(float angle) const { return minAngle <= angle && angle <= maxAngle; }
    bool operator==(const AngleLimitsData& other) const;
    std::string ToString() const;

    void Fields(FieldList& f);
};

// The ranges that belong to one peg.
struct CommonAngleLimits {
    std::vector<AngleLimitsData> datas;

    bool IsInLimit(float angle) const;

    void Fields(FieldList& f) { f("datas", datas); }
};

// How the wheel's pointer bends: where the pegs of the wheel push it, how far, and how it comes back.
class ArrowSpinnerSettings : public DataAsset {
public:
    float returnSpeed = 0.3f;      // the part of the way back that it does at a time
    float maxSupportedSpeed = 400; // of the wheel; above it the pointer only rattles
    float upperAngleLimit = 30;    // that it bends by
    bool useCurve = true;
    Curve positiveCurve; // over a range, if the wheel turns to the left
    Curve negativeCurve; // and if it turns to the right

    using DataAsset::DataAsset;
    static Ref<ArrowSpinnerSettings> Load(std::string_view path) {
        return LoadData<ArrowSpinnerSettings>(path);
    }

    const std::vector<CommonAngleLimits>& CommonLimits() const { return commonLimits; }

    // The range in which a peg pushes the pointer while the wheel turns in this direction, if there is one.
    const AngleLimitsData* FindLimits(float angle, float sign) const;
    // How far it bends there.
    float GetAngle(const AngleLimitsData& limits, float angle, float sign) const;

    void Fields(FieldList& f) override;

private:
    std::vector<AngleLimitsData> limitDatasPositive;
    std::vector<AngleLimitsData> limitDatasNegative;
    std::vector<CommonAngleLimits> commonLimits;
};
