/*
 * Tells where pegs act on the pointer and how far they bend it. FindLimits picks a range by
 * direction and wheel angle, and GetAngle turns the place within it into degrees.
 * CommonAngleLimits joins the ranges of one peg, which ArrowSpinner finds by comparing them with
 * operator==.
 */
#include "game/minigames/wheel/ArrowSpinnerSettings.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace {

bool AreSame(float a, float b) {
    // Signs do not count: -30 equals 30, and 10 equals 10.005.
    return std::abs(std::abs(a) - std::abs(b)) < 0.01f;
}

}

bool AngleLimitsData::operator==(const AngleLimitsData& other) const {
    return AreSame(minAngle, other.minAngle) && AreSame(maxAngle, other.maxAngle);
}

std::string AngleLimitsData::ToString() const {
    return fmt::format("minAngle : {} | maxAngle : {}", minAngle, maxAngle);
}

void AngleLimitsData::Fields(FieldList& f) {
    f("minAngle", minAngle);
    f("maxAngle", maxAngle);
}

bool CommonAngleLimits::IsInLimit(float angle) const {
    return std::ranges::any_of(datas, [=](const AngleLimitsData& data) { return data.IsInLimit(angle); });
}

const AngleLimitsData* ArrowSpinnerSettings::FindLimits(float angle, float sign) const {
    if (sign == 0) return nullptr;
    const std::vector<AngleLimitsData>& datas = sign < 0 ? limitDatasNegative : limitDatasPositive;
    const auto found =
        std::ranges::find_if(datas, [=](const AngleLimitsData& data) { return data.IsInLimit(angle); });
    // Where ranges overlap the first wins. The pointer leads into the settings' own list, so it
    // holds only while that list is unchanged.
    return found == datas.end() ? nullptr : &*found;
}

float ArrowSpinnerSettings::GetAngle(const AngleLimitsData& limits, float angle, float sign) const {
    // Without curves there is no bend, which ArrowSpinner treats like an angle outside the pegs.
    if (!useCurve) return 0;
    // Between 20 and 30, an angle of 25 gives 0.5. With an upper limit of 40, a curve value of
    // 0.25 there bends by 10 forwards, or by 40 * 0.75 = 30 backwards. The two limits must differ.
    const float part = (angle - limits.minAngle) / (limits.maxAngle - limits.minAngle);
    return upperAngleLimit * (sign > 0 ? positiveCurve.At(part) : 1 - negativeCurve.At(part));
}

void ArrowSpinnerSettings::Fields(FieldList& f) {
    f("returnSpeed", returnSpeed);
    f("maxSupportedSpeed", maxSupportedSpeed);
    f("upperAngleLimit", upperAngleLimit);
    f("useCurve", useCurve);
    f("positiveCurve", positiveCurve);
    f("negativeCurve", negativeCurve);
    f("limitDatasPositive", limitDatasPositive);
    f("limitDatasNegative", limitDatasNegative);
    f("commonLimits", commonLimits);
}
