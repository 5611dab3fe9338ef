/*
 * Finds the tile above it when enabled, then matches the arrow to its state at once and after each
 * change.
 */
#include "game/match/BoneTutorArrow.h"

#include "game/match/SimpleBone.h"

void BoneTutorArrow::Enabled() {
    bone = Object().GetUp<SimpleBone>();
    if (!bone) return;
    bone->OnStateSet.AddForNow(this, &BoneTutorArrow::HandlerStateSet);
    HandlerStateSet();
}

void BoneTutorArrow::HandlerStateSet() {
    arrow->SetActive(bone->IsInHand());
}
