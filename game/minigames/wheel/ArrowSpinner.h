#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class ArrowSpinnerSettings;
struct CommonAngleLimits;

// The pointer over the wheel. The pegs bend it, and it snaps back behind each. Over a wheel that is too fast
// for that it rattles. Whoever turns the wheel tells it so after each step.
class ArrowSpinner : public Component {
public:
    Event<> OnArrowFree;      // it has snapped back
    Event<> OnArrowImitating; // raised at each step of a fast wheel

    // The wheel's angle in degrees, the sign of its direction, and its speed.
    void Rotate(float wheelAngle, float sign, float speed);
    void Rotate(float wheelAngle, float sign);

    bool IsFree() const { return isFree; }
    float Angle() const { return arrowAngle; } // that it is bent by, to the right
    Ref<ArrowSpinnerSettings> ArrowSettings() const { return settingsA; }

    void Fields(FieldList& f) override;

private:
    float Bend(float wheelAngle, float sign);
    void Hold(float angle);
    void Release();
    void SetAngle(float angle);

    Ref<ArrowSpinnerSettings> settingsA;
    float arrowAngle = 0;
    float followSign = 0; // the wheel's direction when a peg took hold of it
    bool isFree = true;
    const CommonAngleLimits* currentLimits = nullptr; // of the peg that holds it
};
