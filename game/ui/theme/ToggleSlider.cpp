/*
 * Leads taps and drags to SwitchValue, which sets the value before it raises the event.
 */
#include "game/ui/theme/ToggleSlider.h"

#include "engine/ui/Canvas.h"
#include "game/ui/sound/SoundManager.h"

void ToggleSlider::PointerClick(const PointerEvent&) {
    SwitchValue(!IsOn());
}

void ToggleSlider::DragBegin(const PointerEvent& event) {
    passedDrag.Begin(Object(), event, PassedDrag::Direction::Across);
}

void ToggleSlider::Drag(const PointerEvent& event) {
    if (passedDrag.Continue(event)) return;
    // The side of the centre under the finger decides, so the switch turns during the drag, not at
    // its end.
    SwitchValue(Canvas::OwnPoint(Object(), event.position).x > Object().Rectangle().Center().x);
}

void ToggleSlider::DragEnd(const PointerEvent& event) {
    passedDrag.End(event);
}

void ToggleSlider::SwitchValue(bool isOn) {
    // Drag calls this again and again; an unchanged value must stop here, or event and sound would
    // repeat.
    if (!Reacts() || isOn == IsOn()) return;
    SetValue(isOn);
    OnToggleChange.Raise(isOn);
    if (!SoundManager::I) return; // a view that is looked at alone is silent
    SoundManager::PlayOneShot(isOn ? SoundEffectType::SwitchOnSound : SoundEffectType::SwitchOffSound);
}
