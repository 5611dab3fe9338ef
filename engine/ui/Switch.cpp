/*
 * Moves a knob and blends two pairs of panel styles by one share, 0 for off and 1 for on. A change
 * of the toggle slides it there; enabling jumps.
 */
#include "engine/ui/Switch.h"

#include "engine/ui/Motion.h"
#include "engine/ui/Toggle.h"

void Switch::Created() {
    Object().GetUp<Toggle>()->OnChanged.Add(this, &Switch::Turn);
}

void Switch::Enabled() {
    slide.Stop();
    Show(Object().GetUp<Toggle>()->Value() ? 1 : 0);
}

void Switch::Turn(bool isOn) {
    slide.Stop();
    // It starts from the present share, so a turn in mid-slide goes back without a jump.
    slide = Tween::Number(*this, &Switch::Show, share, isOn ? 1 : 0, Motion::toggleSeconds).InRealTime();
}

void Switch::Show(float newShare) {
    share = newShare;
    track->style = Lerp(trackOff, trackOn, share);
    knob->style = Lerp(knobOff, knobOn, share);

    Place place = knob->Object().Place();
    place.anchorMin.x = place.anchorMax.x = place.pivot.x = share;
    // A margin of 5 gives 5 at the left end, 0 midway and -5 at the right.
    place.offset.x = margin * (1 - 2 * share);
    knob->Object().SetPlace(place);
}

void Switch::Fields(FieldList& f) {
    f("track", track);
    f("knob", knob);
    f("margin", margin);
    f("trackOn", trackOn);
    f("trackOff", trackOff);
    f("knobOn", knobOn);
    f("knobOff", knobOff);
}
