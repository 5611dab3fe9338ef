/*
 * Stretches a plate by its anchors over one tab of the group above it and slides it when the
 * group's choice changes.
 */
#include "engine/ui/TabPlate.h"

#include "engine/ui/Motion.h"
#include "engine/ui/ToggleGroup.h"

void TabPlate::Started() {
    group = Object().GetUp<ToggleGroup>();
    group->OnChanged.Add(this, &TabPlate::SlideTo);
    Show(static_cast<float>(group->Value()));
}

void TabPlate::SlideTo(int tab) {
    slide.Stop();
    slide = Tween::Number(*this, &TabPlate::Show, shown, static_cast<float>(tab), Motion::toggleSeconds)
                .InRealTime();
}

void TabPlate::Show(float tab) {
    shown = tab;
    const float count = static_cast<float>(group->Toggles().size());
    Place place = Object().Place();
    // Tab 1 of 4 spans 0.25 to 0.5; halfway to tab 2 it spans 0.375 to 0.625.
    place.anchorMin.x = tab / count;
    place.anchorMax.x = (tab + 1) / count;
    Object().SetPlace(place);
}
