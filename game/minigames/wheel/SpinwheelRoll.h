#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"

class ArrowSpinner;
class SpinwheelWheel;
class SpinwheelWheelElement;
class SpinWheelSettings;

// A spin of the big wheel. The wheel seems to run freely, and yet rests on a prize that was drawn before.
//
//     const bool isPaid = co_await roll->RollTo(sector, token);
class SpinwheelRoll : public Component {
public:
    // Turns steadily until it is known whether the token was taken, and only then runs out. False if it was
    // not, or if nobody knows for too long: then the sector wins nothing. The wheel starts from rest, in any
    // direction, unless there is a speed with a sign.
    RoutineOf<bool> RollTo(Ref<SpinwheelWheelElement> sector, AsyncResult<bool> token, float startSpeed = 0,
                           float sign = 0);

    void Fields(FieldList& f) override;

private:
    Routine SpeedUp();
    RoutineOf<bool> AwaitToken(AsyncResult<bool> token);
    Routine RunOut(float way);
    Routine SettleBack(float way);

    float WayTo(const SpinwheelWheelElement& sector, float overshoot) const;
    float SpeedAfter(float done, float way) const;
    void Turn(float degrees, float now);
    void TurnBack(float degrees);

    Ref<SpinwheelWheel> wheel;
    Ref<ArrowSpinner> arrow;
    Ref<SpinWheelSettings> wheelSettings;
    float arrowPositionAngleA = 90; // of the pointer: 0 on top, 90 at the right

    float direction = 1; // 1 to the left, -1 to the right
    float speed = 0;     // degrees a second
};
