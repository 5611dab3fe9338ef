/*
 * Runs a spin as a chain of routines that turn the wheel frame by frame: up to speed, steadily
 * until the token is settled, out to the sector, and back a little if a peg holds the pointer. The
 * distance is fixed before the wheel runs out, and the curves shape just the speed over it, so it
 * ends on the chosen spot. All steps share direction and speed, which RollTo sets at the start, so
 * one spin has to end before the next begins.
 */
#include "game/minigames/wheel/SpinwheelRoll.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "game/minigames/wheel/Angles.h"
#include "game/minigames/wheel/ArrowSpinner.h"
#include "game/minigames/wheel/SpinWheelSettings.h"
#include "game/minigames/wheel/SpinwheelWheel.h"
#include "game/minigames/wheel/SpinwheelWheelElement.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float longestWait = 10; // seconds for the token
constexpr float leastSpeed = 0.001f;

}

RoutineOf<bool> SpinwheelRoll::RollTo(Ref<SpinwheelWheelElement> sector, AsyncResult<bool> token,
                                      float startSpeed, float sign) {
    // A release at rest comes with a sign of 0 and counts as no throw: the direction is then
    // random and the speed starts from 0. From here on speed has no sign, as direction carries it.
    const bool isThrown = std::abs(startSpeed) > leastSpeed && std::abs(sign) > leastSpeed;
    direction = std::copysign(1.0f, isThrown ? sign : Random::Range(-1.0f, 1.0f));
    speed = isThrown ? std::min(std::abs(startSpeed), wheelSettings->maxSpeed) : 0;

    co_await SpeedUp();
    const bool isTaken = co_await AwaitToken(token);
    // Drawn once and used twice below, since each draw also changes the settings' count of plain
    // stops.
    const float overshoot = wheelSettings->GetRandomValue();
    co_await RunOut(WayTo(*sector, overshoot));
    // With the defaults, an overshoot of 16 leaves a bend of 16 - 13 = 3 degrees.
    const float bend = overshoot - wheelSettings->angleToBringWheelBack;
    if (bend >= 0 && !arrow->IsFree()) co_await SettleBack(bend);
    // The wheel rests now, but a free pointer may still be swinging back, so it gets frames until
    // it reaches 0. One that is still held ends the loop after a single frame.
    do {
        arrow->Rotate(wheel->Angle(), direction);
        co_await NextFrame();
    } while (arrow->IsFree() && arrow->Angle() != 0);
    co_return isTaken;
}

Routine SpinwheelRoll::SpeedUp() {
    // A throw at minSpeed or faster skips this. From rest the defaults need 10 / 2 = 5 seconds.
    for (; speed < wheelSettings->minSpeed; co_await NextFrame()) {
        speed =
            std::min(speed + wheelSettings->defaultAcceleration * Clock::Delta(), wheelSettings->minSpeed);
        Turn(speed * Clock::Delta(), speed);
    }
}

RoutineOf<bool> SpinwheelRoll::AwaitToken(AsyncResult<bool> token) {
    // With the defaults, an answer after 1 second is held until 2, one after 4 ends the wait at
    // once, and without any it ends at 10.
    for (float waited = 0;
         waited < wheelSettings->timeToWaitToken || (token.IsPending() && waited < longestWait);
         waited += Clock::Delta()) {
        Turn(speed * Clock::Delta(), speed);
        co_await NextFrame();
    }
    // A result still pending at the limit is not done, so its value is not read and the spin
    // counts as unpaid.
    co_return token.IsDone() && token.Value();
}

// Forwards, over all full turns, to where the sector lies so far beyond the pointer.
float SpinwheelRoll::WayTo(const SpinwheelWheelElement& sector, float overshoot) const {
    // Sector at 30, pointer at 90, overshoot 5, turning left: end is 5 - 90 - 30 = -115. From a
    // wheel angle of 200 that is -315, or 45 forwards. A speed of 1000 gives 1000 / 240 = 4 turns,
    // so the way is 45 + 1440 = 1485.
    const float end = direction * overshoot - arrowPositionAngleA - static_cast<float>(sector.Angle());
    const int turns =
        std::max(wheelSettings->minSpinCount, static_cast<int>(speed / wheelSettings->spinCountDivider));
    return FullAngle(direction * (end - wheel->Angle())) + 360 * static_cast<float>(turns);
}

Routine SpinwheelRoll::RunOut(float way) {
    for (float done = 0; done < way; co_await NextFrame()) {
        const float now = SpeedAfter(done, way);
        // Cut to what is left, so a long frame cannot carry the wheel past the sector.
        const float step = std::min(now * Clock::Delta(), way - done);
        Turn(step, now);
        done += step;
    }
}

float SpinwheelRoll::SpeedAfter(float done, float way) const {
    // For a way of 1485 and the default 360, the first curve rules up to 1125. Beyond that its
    // value is held, and the second curve scales it down. A shorter way than 360 would leave
    // everything to the second.
    const float stopping = std::max(way - wheelSettings->degreesToStartDeceleration, 0.0f);
    const float part = wheelSettings->ToMinSpeedCurve.At(std::min(done, stopping) / way);
    if (done < stopping) return speed * part;
    const float left = wheelSettings->stoppingCurve.At((done - stopping) / (way - stopping));
    // The added speed keeps the wheel moving when the curve nears 0; RunOut ends by distance and
    // would otherwise never get there.
    return speed * part * left + wheelSettings->speedToStop;
}

// The bent pointer pushes the wheel off the peg, and lets it run out.
Routine SpinwheelRoll::SettleBack(float way) {
    // The further the bend, the weaker the push: with the defaults 3 degrees give 5 * 0.85 = 4.25,
    // and 7 give 5 * 0.65 = 3.25. For a bend of 0 neither loop runs, so nothing is divided by it.
    const float push = wheelSettings->maxBringingWheelBackSpeed * (1 - way / wheelSettings->overRotAngle);
    for (float done = 0; done < way; co_await NextFrame()) {
        const float now = push * wheelSettings->accelerationCurve.At(done / way) + wheelSettings->speedToStop;
        const float step = std::min(now * Clock::Delta(), way - done);
        TurnBack(step);
        done += step;
    }
    const float use = wheelSettings->toStopBringingWheelBackSpeedMultiplier;
    // The rest is used up faster than the wheel turns: with a multiplier of 2, a bend of 3 adds at
    // most 1.5 degrees. Dividing the cap by the same number keeps left from falling below 0.
    for (float left = way; left > 0; co_await NextFrame()) {
        const float now = push * wheelSettings->decelerationCurve.At(1 - left / way);
        // Ends the loop once the curve has slowed the wheel enough, as ever smaller steps might
        // not use up the rest.
        if (now < wheelSettings->speedToStop) break;
        const float step = std::min(now * Clock::Delta(), left / use);
        TurnBack(step);
        left -= step * use;
    }
}

void SpinwheelRoll::Turn(float degrees, float now) {
    wheel->Turn(direction * degrees);
    arrow->Rotate(wheel->Angle(), direction, now);
}

void SpinwheelRoll::TurnBack(float degrees) {
    wheel->Turn(-direction * degrees);
    // The pointer is still given the direction of the spin, though the wheel goes the other way,
    // because it remains bent to that side.
    arrow->Rotate(wheel->Angle(), direction);
}

void SpinwheelRoll::Fields(FieldList& f) {
    f("wheel", wheel);
    f("arrow", arrow);
    f("wheelSettings", wheelSettings);
    f("arrowPositionAngleA", arrowPositionAngleA);
}
