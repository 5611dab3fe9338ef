#include "game/minigames/wheel/SpinwheelWheel.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/minigames/wheel/Angles.h"
#include "game/minigames/wheel/ArrowSpinner.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace {

// Nearer to where the finger has it, the disc stands still.
constexpr float stillAngle = 0.01f;
constexpr float stillSpeed = 0.1f;

// The part of a way that something does in this frame if it comes to its end softly, about so many seconds
// late.
float SoftStep(float way, float& speed, float seconds) {
    const float delta = Clock::Delta();
    const float pull = 2 / seconds;
    const float x = pull * delta;
    const float rest = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x); // nearly e to the power of -x
    const float push = (speed - pull * way) * delta;
    const float left = (way - push) * rest;
    speed = (speed - pull * push) * rest;
    if (left * way > 0) return way - left;
    speed = 0;
    return way;
}

}

void SpinwheelWheel::Init() {
    ResetRotatingFields();
}

void SpinwheelWheel::ResetRotatingFields() {
    finger.reset();
    initialRotation = targetRotation = Angle();
    speed = acceleration = 0;
}

void SpinwheelWheel::SetRotation(float x, float y, float z) {
    wheel->SetAngles({x, y, z});
    ResetRotatingFields();
}

void SpinwheelWheel::SetRotationByTouchAbility(bool ability) {
    ResetRotatingFields();
    SetCanRotateByTouch(ability);
}

void SpinwheelWheel::SetCanRotateByTouch(bool canRotate) {
    canRotateByTouch = canRotate;
    if (spinButton) spinButton->SetInteractable(canRotate);
}

float SpinwheelWheel::Angle() const {
    return FullAngle(wheel->Angles().z);
}

void SpinwheelWheel::Turn(float degrees) {
    wheel->SetAngles({0, 0, Angle() + degrees});
}

// The corners of its object lie beside it.
bool SpinwheelWheel::CatchesDrag(const PointerEvent& event) {
    const float radius = wheel->Size().x / 2;
    return canRotateByTouch && !finger && glm::length(Canvas::OwnPoint(*wheel, event.position)) <= radius;
}

void SpinwheelWheel::DragBegin(const PointerEvent& event) {
    if (!CatchesDrag(event)) return;
    ResetRotatingFields();
    finger = event.finger;
    initialDirection = DirectionOf(event);
    OnTouchRotationStart.Raise();
}

void SpinwheelWheel::Drag(const PointerEvent& event) {
    if (finger == event.finger) targetRotation = initialRotation + DirectionOf(event) - initialDirection;
}

void SpinwheelWheel::DragEnd(const PointerEvent& event) {
    if (finger != event.finger) return;
    finger.reset();
    OnTouchRotationEnd.Raise(speed, speed == 0 ? 0 : std::copysign(1.0f, speed), acceleration);
}

// From the disc's centre to the finger, wherever on the screen the wheel stands now.
float SpinwheelWheel::DirectionOf(const PointerEvent& event) const {
    const glm::vec2 point = Canvas::OwnPoint(Object(), event.position) - glm::vec2(wheel->Position());
    return glm::degrees(std::atan2(point.y, point.x));
}

void SpinwheelWheel::Frame() {
    if (!canRotateByTouch) return;
    const float way = ShortAngle(targetRotation - Angle());
    const float oldSpeed = speed;
    if (std::abs(way) > stillAngle || std::abs(speed) > stillSpeed) Turn(SoftStep(way, speed, smoothTime));
    acceleration = speed - oldSpeed;
    arrow->Rotate(Angle(), way < 0 ? -1 : 1);
}

void SpinwheelWheel::Fields(FieldList& f) {
    f("smoothTime", smoothTime);
    f("arrow", arrow);
    f("wheel", wheel);
    f("spinButton", spinButton);
}
