/*
 * Turns taps and drags into a number between two limits and shows it by the place of a knob and by
 * a bar, either of which may be absent. Pointer events go through Follow to SetValue, which rounds
 * and limits the number, redraws and then tells the listeners; an unchanged number tells nobody.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/ProgressBar.h"

#include <algorithm>
#include <cmath>

void Slider::Enabled() {
    Show();
}

void Slider::SetValue(float newValue) {
    // Steps count from the minimum, and the clamp comes last: from 0 to 10 by 4, a 10 rounds to 12
    // and comes back to 10.
    if (step > 0) newValue = minimum + std::round((newValue - minimum) / step) * step;
    newValue = std::clamp(newValue, minimum, maximum);
    if (newValue == value) return;
    value = newValue;
    Show();
    changed.Run(static_cast<double>(value));
    OnChanged.Raise(value);
}

void Slider::Show() {
    const float share = maximum > minimum ? (value - minimum) / (maximum - minimum) : 0;
    if (bar) bar->value = share;
    if (!knob) return;
    Place place = knob->Place();
    place.anchorMin.x = place.anchorMax.x = place.pivot.x = share; // at the ends it stays inside the track
    place.offset.x = 0;
    knob->SetPlace(place);
}

// The knob's middle goes to the finger.
void Slider::Follow(const PointerEvent& event) {
    if (!Reacts()) return;
    const Rect track = Object().Rectangle();
    const float room = track.size.x - (knob ? knob->Size().x : 0);
    const float along = Canvas::OwnPoint(Object(), event.position).x - track.Center().x;
    // A track of 200 and a knob of 20 leave 180 to travel: 45 right of the middle gives 45 / 180 +
    // 0.5 = 0.75.
    const float share = room > 0 ? along / room + 0.5f : 0;
    SetValue(minimum + std::clamp(share, 0.0f, 1.0f) * (maximum - minimum));
}

void Slider::PointerClick(const PointerEvent& event) {
    Follow(event);
}

void Slider::DragBegin(const PointerEvent& event) {
    passedDrag.Begin(Object(), event, PassedDrag::Direction::Across);
}

void Slider::Drag(const PointerEvent& event) {
    if (!passedDrag.Continue(event)) Follow(event);
}

void Slider::DragEnd(const PointerEvent& event) {
    passedDrag.End(event);
}

void Slider::Fields(FieldList& f) {
    Control::Fields(f);
    f("minimum", minimum);
    f("maximum", maximum);
    f("step", step);
    f("value", value);
    f("knob", knob);
    f("bar", bar);
    f("changed", changed);
    f.Action("SetValue", &Slider::SetValue);
}
