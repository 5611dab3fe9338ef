/*
 * Turns a card's border on or off through one private setter that both public methods share, and
 * offers these two as actions by name next to the reference to the animator.
 */
#pragma once
#include "engine/scene/Animator.h"

// Switches the moving border of a card on and off.
class AnimationBorder : public Component {
public:
    void EnableAnimator() { SetMoving(true); }
    void DisableAnimator() { SetMoving(false); }

    void Fields(FieldList& f) override {
        f("borderAnimator", borderAnimator);
        f.Action("EnableAnimator", &AnimationBorder::EnableAnimator);
        f.Action("DisableAnimator", &AnimationBorder::DisableAnimator);
    }

private:
    void SetMoving(bool isMoving) {
        borderAnimator->SetOn(isMoving);
        // The object is switched along with its animator, so a border that is off goes inactive
        // and does not merely stand still.
        borderAnimator->Object().SetActive(isMoving);
    }

    Ref<Animator> borderAnimator;
};
