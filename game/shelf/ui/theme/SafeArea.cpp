/*
 * Fits an object to the screen's safe area through its anchors, on creation and again at each
 * resize.
 */
#include "game/shelf/ui/theme/SafeArea.h"

#include "engine/draw/Screen.h"
#include "engine/text/Log.h"

void SafeArea::Created() {
    if (!safeAreaRect) safeAreaRect = &Object();
    Screen::OnResized.Add(this, &SafeArea::Fit);
    Fit();
}

void SafeArea::Fit() {
    Log::Info("safe area: OnRectTransformDimensionsChange");
    const Rect safe = Screen::SafeArea();
    const glm::vec2 screen = Screen::Size();
    Place place = safeAreaRect->Place();
    // Pixels divided by the screen's size give anchors from 0 to 1: a safe area from 100 to 1900
    // on a height of 2000 becomes 0.05 and 0.95.
    place.anchorMin = safe.min / screen;
    place.anchorMax = safe.Max() / screen;
    safeAreaRect->SetPlace(place);
    Log::Info("safe area: safeArea={} screen={}", PrintValue(glm::vec4(safe.min, safe.size)),
              PrintValue(screen));
}
