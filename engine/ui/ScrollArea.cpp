#include "engine/ui/ScrollArea.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float friction = 0.135f;     // the part of the speed that is left after a second
constexpr float resistance = 0.5f;     // beyond the ends it follows the finger half as far
constexpr float stiffness = 12;        // of the springs that bring it back, and children to the middle
constexpr float fastestOutward = 2500; // or a fling would leave the area empty
constexpr float slowest = 20;          // units a second; slower is as good as still
constexpr float catchSpeed = 150;      // a finger catches what runs faster, and clicks otherwise
constexpr float memorySeconds = 0.05f; // how far back a drag's speed is measured
constexpr float notchDistance = 150;   // how far the wheel turns it

const float runSeconds = -1 / std::log(friction); // times the speed: how far it runs on

// Draws a distance back to nothing without swinging, exactly as far in one long frame as in many short ones.
void Spring(float& distance, float& speed, float seconds) {
    const float left = std::exp(-stiffness * seconds);
    const float pull = speed + stiffness * distance;
    distance = (distance + pull * seconds) * left;
    speed = (speed - stiffness * pull * seconds) * left;
    if (std::abs(distance) < 0.5f && std::abs(speed) < slowest) distance = speed = 0;
}

}

float ScrollArea::Room::Outside(float at) const {
    return at - std::clamp(at, least, most);
}

// What is smaller than the area lies in it as its pivot says.
ScrollArea::Room ScrollArea::RoomOn(int axis) const {
    const Rect area = Object().Rectangle();
    const Rect inner = content->Rectangle();
    const float length = inner.size[axis] * content->Scale()[axis];
    const float free = area.size[axis] - length;
    Room room{};
    room.hidden = std::max(-free, 0.0f);
    room.start = content->Position()[axis] + inner.min[axis] * content->Scale()[axis] - area.min[axis];
    room.least = free < 0 ? free : free * content->Place().pivot[axis];
    room.most = free < 0 ? 0 : room.least;
    return room;
}

glm::vec2 ScrollArea::Position() const {
    glm::vec2 position(0, 1);
    for (const int axis : {0, 1}) {
        const Room room = RoomOn(axis);
        if (room.hidden > 0) position[axis] = -room.start / room.hidden;
    }
    return position;
}

void ScrollArea::SetPosition(glm::vec2 position) {
    Layout::ArrangeNow(*content);
    goal = nullptr;
    for (const int axis : {0, 1}) {
        const Room room = RoomOn(axis);
        if (room.hidden > 0) MoveContent(axis, -position[axis] * room.hidden - room.start);
    }
}

void ScrollArea::SetSpeed(glm::vec2 newSpeed) {
    speed = newSpeed;
    goal = nullptr;
}

void ScrollArea::ScrollTo(Ref<SceneObject> child) {
    goal = child;
}

void ScrollArea::MoveContent(int axis, float distance) {
    glm::vec2 offset = content->Offset();
    offset[axis] += distance;
    content->SetOffset(offset);
}

// --- Fingers

void ScrollArea::DragBegin(const PointerEvent& event) {
    using Direction = PassedDrag::Direction;
    const Direction wanted = isHorizontal && isVertical ? Direction::Both
                             : isHorizontal             ? Direction::Across
                                                        : Direction::Upright;
    if (passedDrag.Begin(Object(), event, wanted)) return;
    isDragged = true;
    goal = nullptr;
    speed = dragged = glm::vec2(0);
    fingerPoint = Canvas::OwnPoint(Object(), event.position);
    OnDragBegin.Raise();
}

void ScrollArea::Drag(const PointerEvent& event) {
    if (passedDrag.Continue(event) || !isDragged) return;
    const glm::vec2 point = Canvas::OwnPoint(Object(), event.position);
    const glm::vec2 way = point - std::exchange(fingerPoint, point);
    for (const int axis : {0, 1}) {
        if (!Scrolls(axis)) continue;
        const Room room = RoomOn(axis);
        const float before = room.Outside(room.start);
        const float after = room.Outside(room.start + way[axis]);
        const bool isFurther = std::abs(after) > std::abs(before);
        MoveContent(axis, way[axis] - (isFurther ? (after - before) * resistance : 0));
        dragged[axis] += way[axis];
    }
}

void ScrollArea::DragEnd(const PointerEvent& event) {
    if (passedDrag.End(event) || !isDragged) return;
    if (dragged != glm::vec2(0)) MeasureSpeed();
    isDragged = false;
    if (!runsOn) speed = glm::vec2(0);
    if (snaps) goal = ChildAfterRun();
    OnDragEnd.Raise();
}

bool ScrollArea::CatchesDrag(const PointerEvent&) {
    return !isDragged && glm::length(speed) > catchSpeed;
}

// Turned away from the player, the wheel leads to the beginning.
void ScrollArea::PointerWheel(const PointerEvent& event) {
    goal = nullptr;
    const float notchSpeed = notchDistance / runSeconds;
    if (isVertical) speed.y -= event.change.y * notchSpeed;
    if (isHorizontal) speed.x += ((isVertical ? 0 : event.change.y) - event.change.x) * notchSpeed;
}

void ScrollArea::MeasureSpeed() {
    const float seconds = Clock::RealDelta();
    if (seconds <= 0) return;
    speed = glm::mix(dragged / seconds, speed, std::exp(-seconds / memorySeconds));
    dragged = glm::vec2(0);
}

// --- Running on

void ScrollArea::LateFrame() {
    if (isDragged) {
        MeasureSpeed();
    } else {
        for (const int axis : {0, 1}) Run(axis, Clock::RealDelta());
    }
    TellChange();
}

void ScrollArea::Run(int axis, float seconds) {
    if (!Scrolls(axis)) return;
    const Room room = RoomOn(axis);
    float& pace = speed[axis];
    const float travel = pace * runSeconds * (1 - std::pow(friction, seconds));
    float rest = std::clamp(room.start, room.least, room.most);
    if (goal) {
        rest = std::clamp(room.start - MiddleOf(*goal, axis), room.least, room.most);
    } else if (rest == room.start && room.Outside(room.start + travel) == 0) {
        MoveContent(axis, travel);
        pace = std::abs(pace) < slowest ? 0 : pace * std::pow(friction, seconds);
        return;
    } else if (rest == room.start) {
        rest = travel > 0 ? room.most : room.least;
        pace = std::clamp(pace, -fastestOutward, fastestOutward);
    }
    float distance = room.start - rest;
    Spring(distance, pace, seconds);
    MoveContent(axis, rest + distance - room.start);
}

// How far a child's middle is from the area's.
float ScrollArea::MiddleOf(const SceneObject& child, int axis) const {
    const glm::vec2 middle(Object().FromWorld(child.ToWorld(glm::vec3(child.Rectangle().Center(), 0))));
    return (middle - Object().Rectangle().Center())[axis];
}

// The child that would come to rest nearest to the middle.
Ref<SceneObject> ScrollArea::ChildAfterRun() const {
    const int axis = isHorizontal ? 0 : 1;
    Ref<SceneObject> nearest;
    float least = INFINITY;
    for (SceneObject* child : content->Children()) {
        const float distance = std::abs(MiddleOf(*child, axis) + speed[axis] * runSeconds);
        if (!child->IsActive() || distance >= least) continue;
        nearest = child;
        least = distance;
    }
    return nearest;
}

void ScrollArea::TellChange() {
    if (content->Offset() == toldOffset) return;
    changed.Run();
    OnChanged.Raise(Position());
    toldOffset = content->Offset();
}

void ScrollArea::Enabled() {
    toldOffset = content->Offset();
}

void ScrollArea::Disabled() {
    isDragged = false;
    speed = glm::vec2(0);
    goal = nullptr;
}

void ScrollArea::Fields(FieldList& f) {
    f("content", content);
    f("isHorizontal", isHorizontal);
    f("isVertical", isVertical);
    f("runsOn", runsOn);
    f("snaps", snaps);
    f("changed", changed);
}
