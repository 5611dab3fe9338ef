/*
 * Moves a scroll area to a set place when the component is enabled and when it is disabled, each
 * under a flag of its own.
 */
#include "game/shelf/ui/windows/ScrollToPositionTool.h"

#include <algorithm>

void ScrollToPositionTool::Created() {
    // An area that was set beforehand is kept, and only an empty reference is filled.
    if (!myScrollbar) myScrollbar = Object().Get<ScrollArea>();
}

void ScrollToPositionTool::Enabled() {
    if (isOnEnable) SetScrollPosition(OnEnableValue);
}

void ScrollToPositionTool::Disabled() {
    if (isOnDisable) SetScrollPosition(OnDisableValue);
}

void ScrollToPositionTool::SetScrollPosition(float value) {
    // The value is held between 0 and 1, so 1.5 counts as 1, and the same number goes to both
    // axes. Without an area nothing happens.
    if (myScrollbar) myScrollbar->SetPosition(glm::vec2(std::clamp(value, 0.0f, 1.0f)));
}

void ScrollToPositionTool::Fields(FieldList& f) {
    f("myScrollbar", myScrollbar);
    f("isOnEnable", isOnEnable);
    f("isOnDisable", isOnDisable);
    f("OnEnableValue", OnEnableValue);
    f("OnDisableValue", OnDisableValue);
}
