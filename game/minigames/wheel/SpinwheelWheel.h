#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <optional>

class ArrowSpinner;
class Button;

// The big wheel. While the player may spin it, its disc follows his finger about its centre, and letting go
// of it asks for a spin: a mere tap does too. Angles are in degrees, and grow to the left.
class SpinwheelWheel : public Component, public IDragCatch, public IDragBegin, public IDrag, public IDragEnd {
public:
    Event<> OnTouchRotationStart;
    Event<float, float, float> OnTouchRotationEnd; // speed, its sign, and what it grew by in the last frame

    void Init();
    void ResetRotatingFields(); // lets go of the finger, and stands still
    void SetRotation(float x, float y, float z);
    void SetRotationByTouchAbility(bool ability);

    bool CanRotateByTouch() const { return canRotateByTouch; }
    void SetCanRotateByTouch(bool canRotate); // and whether the spin button reacts

    float Angle() const; // from 0 up to, but without, 360
    void Turn(float degrees);

    bool CatchesDrag(const PointerEvent& event) override;
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Frame() override;
    void Disabled() override { ResetRotatingFields(); }

private:
    float DirectionOf(const PointerEvent& event) const;

    float smoothTime = 0.02f; // seconds that the disc stays behind the finger
    Ref<ArrowSpinner> arrow;
    Ref<SceneObject> wheel; // the disc
    Ref<Button> spinButton;

    bool canRotateByTouch = false;
    std::optional<int> finger; // that turns it
    float initialDirection = 0;
    float initialRotation = 0;
    float targetRotation = 0;
    float speed = 0;
    float acceleration = 0;
};
