/*
 * Bends the pointer while the wheel's angle lies within a peg's limits, and lets it fall back
 * outside them. Above maxSupportedSpeed the angle comes from the wheel's alone, and isFree,
 * followSign and currentLimits stay as they were.
 */
#include "game/minigames/wheel/ArrowSpinner.h"

#include "engine/scene/SceneObject.h"
#include "game/minigames/wheel/ArrowSpinnerSettings.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float unseenAngle = 0.05f;

}

void ArrowSpinner::Rotate(float wheelAngle, float sign, float speed) {
    if (std::abs(speed) <= settingsA->maxSupportedSpeed) return Rotate(wheelAngle, sign);
    OnArrowImitating.Raise();
    const float limit = settingsA->upperAngleLimit;
    // With a limit of 30, a wheel at 70 leaves 10: the pointer stands at -10 for a positive sign,
    // otherwise at 20.
    const float angle = std::fmod(wheelAngle, limit);
    SetAngle(sign > 0 ? -angle : limit - angle);
}

void ArrowSpinner::Rotate(float wheelAngle, float sign) {
    // The direction is taken only while free, so a peg that holds the pointer keeps its side when
    // the wheel turns back.
    if (isFree) followSign = sign;
    if (const float bend = Bend(wheelAngle, followSign); bend != 0) return Hold(-bend * followSign);

    // Bend also sets currentLimits. With no peg known, the opposite direction may supply one,
    // which is dropped again if its bend is 0.
    if (!currentLimits && Bend(wheelAngle, -followSign) == 0) currentLimits = nullptr;
    if (currentLimits && currentLimits->IsInLimit(wheelAngle)) return Hold(0);
    currentLimits = nullptr;
    Release();
}

// Also finds the peg that does it.
float ArrowSpinner::Bend(float wheelAngle, float sign) {
    const AngleLimitsData* limits = settingsA->FindLimits(wheelAngle, sign);
    // Leaves currentLimits alone, so Rotate can still hold the pointer at 0 within the former
    // peg's other limits.
    if (!limits) return 0;
    const std::vector<CommonAngleLimits>& pegs = settingsA->CommonLimits();
    const auto found = std::ranges::find_if(pegs, [=](const CommonAngleLimits& peg) {
        return std::ranges::find(peg.datas, *limits) != peg.datas.end();
    });
    currentLimits = found == pegs.end() ? nullptr : &*found;
    return settingsA->GetAngle(*limits, wheelAngle, sign);
}

void ArrowSpinner::Hold(float angle) {
    isFree = false;
    SetAngle(angle);
}

void ArrowSpinner::Release() {
    // Falls by a share per call, not per second: with 0.2, 10 becomes 8, then 6.4, and below 0.05
    // it is set to 0.
    SetAngle(std::abs(arrowAngle) < unseenAngle ? 0 : arrowAngle * (1 - settingsA->returnSpeed));
    followSign = 0;
    // Raised on the change from held to free, not on the steps that follow.
    if (!std::exchange(isFree, true) && arrowAngle != 0) OnArrowFree.Raise();
}

void ArrowSpinner::SetAngle(float angle) {
    if (angle == arrowAngle) return;
    arrowAngle = angle;
    Object().SetAngles({0, 0, angle});
}

void ArrowSpinner::Fields(FieldList& f) {
    f("settingsA", settingsA);
}
