/*
 * Draws where a spin stops relative to its prize, and sees to it that stops beyond
 * angleToBringWheelBack do not stay away for long. The row of plain stops and the raised chance
 * are kept in this object between spins. They are reset together, whenever a stop beyond that
 * angle is drawn or forced.
 */
#include "game/minigames/wheel/SpinWheelSettings.h"

#include "engine/scene/Random.h"

float SpinWheelSettings::GetRandomValue() {
    const float angle = Random::Range(underRotAngle, overRotAngle);
    if (randomCounter >= fakeLogicCounter) {
        // With the defaults the chance goes 0.5, 0.6, 0.72, 0.864 and then 1.037, which is above
        // any fraction. The fifth such draw in a row is therefore forced at the latest.
        const float chance = currentChanceToActivateFakeLogic.value_or(chanceToActivateFakeLogic);
        if (Random::Fraction() < chance) {
            ResetRandomCounter();
            return Random::Range(angleToBringWheelBack, overRotAngle);
        }
        currentChanceToActivateFakeLogic = chance * chanceMultiplier;
    }
    // A draw that was not forced can still pass the angle by itself, and ends the row just the
    // same.
    if (angle < angleToBringWheelBack) {
        ++randomCounter;
    } else {
        ResetRandomCounter();
    }
    return angle;
}

void SpinWheelSettings::ResetRandomCounter() {
    randomCounter = 0;
    currentChanceToActivateFakeLogic.reset();
}

void SpinWheelSettings::Fields(FieldList& f) {
    f("defaultAcceleration", defaultAcceleration);
    f("minSpeed", minSpeed);
    f("maxSpeed", maxSpeed);
    f("accelerationDelta", accelerationDelta);
    f("timeToWaitToken", timeToWaitToken);
    f("minSpinCount", minSpinCount);
    f("spinCountDivider", spinCountDivider);
    f("additionalSpinsIfNotAccelerated", additionalSpinsIfNotAccelerated);
    f("degreesToStartDeceleration", degreesToStartDeceleration);
    f("ToMinSpeedCurve", ToMinSpeedCurve);
    f("stoppingCurve", stoppingCurve);
    f("speedToStop", speedToStop);
    f("randomThreshold", randomThreshold);
    f("underRotAngle", underRotAngle);
    f("overRotAngle", overRotAngle);
    f("angleToBringWheelBack", angleToBringWheelBack);
    f("maxBringingWheelBackSpeed", maxBringingWheelBackSpeed);
    f("accelerationCurve", accelerationCurve);
    f("decelerationCurve", decelerationCurve);
    f("toStopBringingWheelBackSpeedMultiplier", toStopBringingWheelBackSpeedMultiplier);
    f("fakeLogicCounter", fakeLogicCounter);
    f("chanceToActivateFakeLogic", chanceToActivateFakeLogic);
    f("chanceMultiplier", chanceMultiplier);
}
