#pragma once
#include "engine/scene/Classes.h"
#include "engine/scene/Curve.h"

#include <optional>

// How the wheel turns: how fast it gets, how long it runs out, and how near to the next prize it stops.
// Angles are in degrees, speeds in degrees a second.
class SpinWheelSettings : public DataAsset {
public:
    // --- It sets off, and turns steadily until the token is taken.
    float defaultAcceleration = 2;
    float minSpeed = 10; // that it turns with
    float maxSpeed = 1000;
    float accelerationDelta = 0.1f;
    float timeToWaitToken = 2; // seconds, at least

    // --- Then it runs out: first by the one curve, over its whole way, at last by the other.
    int minSpinCount = 3; // full turns
    float spinCountDivider = 240;
    int additionalSpinsIfNotAccelerated = 2;
    float degreesToStartDeceleration = 360;
    Curve ToMinSpeedCurve; // a part of the steady speed
    Curve stoppingCurve;   // a part of what is left then
    float speedToStop = 0.5f;
    float randomThreshold = 2;

    // --- It stops a little before the middle of the prize or beyond it. Beyond the angle from which the next
    // peg bends the pointer, it is brought back.
    float underRotAngle = -8.5f;
    float overRotAngle = 20;
    float angleToBringWheelBack = 13;
    float maxBringingWheelBackSpeed = 5;
    Curve accelerationCurve;
    Curve decelerationCurve;
    float toStopBringingWheelBackSpeedMultiplier = 2;

    // --- After so many plain stops in a row it may be made to, each time a little more often.
    int fakeLogicCounter = 5;
    float chanceToActivateFakeLogic = 0.5f;
    float chanceMultiplier = 1.2f;

    using DataAsset::DataAsset;
    static Ref<SpinWheelSettings> Load(std::string_view path) { return LoadData<SpinWheelSettings>(path); }

    // How far beyond the middle of the prize the next spin ends.
    float GetRandomValue();
    void ResetRandomCounter();

    void Fields(FieldList& f) override;

private:
    int randomCounter = 0; // plain stops in a row
    std::optional<float> currentChanceToActivateFakeLogic;
};
