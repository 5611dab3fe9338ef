#pragma once

class GroupOpacity;
class SceneObject;
struct PointerEvent;

// What is in the way of taps for a moment, while the player already sees what he taps: a menu that still
// changes its screen is in the way of its buttons. A tap on a button or a card with such a component on it or
// above it, the nearest counts, is kept: it looks pressed, and is carried out as soon as nothing is in the
// way. Only the last tap is; the next finger that goes down ends it. What the player has tapped to begin the
// change does not hear of a second tap.
struct ITapBarrier {
    virtual ~ITapBarrier() = default;
    virtual bool IsInWayOf(const SceneObject& tapped) const = 0;
};

// For a cover that was tapped while it fades. If more than half of it is gone, the player means what lies
// behind, and the tap is kept until nothing is left of the cover.
void KeepTapBehind(GroupOpacity& cover, const PointerEvent& tap);

// What stands here now leads elsewhere than when it was tapped: such a tap is not carried out any more.
void ForgetTapOn(const SceneObject& object);
