/*
 * Runs a click's actions, then its listeners, unless the pause still lasts.
 */
#include "engine/ui/Button.h"

#include "engine/scene/Clock.h"

void Button::Click() {
    if (!Reacts() || Clock::RealTime() < pauseEnd) return;
    // Set before the handlers run, so a click from within them meets the new pause.
    pauseEnd = Clock::RealTime() + pause;
    click.Run();
    OnClick.Raise();
}

void Button::PointerClick(const PointerEvent&) {
    Click();
}

void Button::Fields(FieldList& f) {
    Control::Fields(f);
    f("click", click);
    f("pause", pause);
    f.Action("Click", &Button::Click);
}
