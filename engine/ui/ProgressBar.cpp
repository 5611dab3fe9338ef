#include "engine/ui/ProgressBar.h"

#include "engine/ui/Motion.h"

#include <algorithm>

void ProgressBar::Enabled() {
    shown = value;
    Show();
}

void ProgressBar::Frame() {
    if (Motion::Approach(shown, value, isSmooth ? Motion::barSeconds : 0)) Show();
}

void ProgressBar::RectangleChanged() {
    Show();
}

// A fill that has begun is at least as long as it is high, or its round ends would not fit.
void ProgressBar::Show() {
    const glm::vec2 size = Object().Size();
    const float share = std::clamp(shown, 0.0f, 1.0f);
    fill->SetActive(share > 0);
    Place place = fill->Place();
    place.anchorMin = place.pivot = glm::vec2(0);
    place.anchorMax = glm::vec2(0, 1);
    place.offset = glm::vec2(0);
    place.size = {std::max(share * size.x, std::min(size.x, size.y)), 0};
    fill->SetPlace(place);
}

void ProgressBar::Fields(FieldList& f) {
    f("value", value);
    f("fill", fill);
    f("isSmooth", isSmooth);
    f.Action("SetValue", &ProgressBar::SetValue);
}
