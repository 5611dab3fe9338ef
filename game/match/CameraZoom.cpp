/*
 * Counts taps in pairs and moves the eye up or down over 0.3 s. A pair is ignored on a screen that
 * is not wider than high, while zooming is not allowed, or while a move still runs.
 */
#include "game/match/CameraZoom.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/match/LevelCameraMovement.h"

#include <algorithm>

namespace {

constexpr double secondTapSeconds = 0.4;
constexpr float zoomSeconds = 0.3f;
constexpr float unitsAhead = 2; // where it is drawn to

}

void CameraZoom::Fields(FieldList& f) {
    f("levelCameraMovement", levelCameraMovement);
    f("zoomMultiplierLandscape", zoomMultiplierLandscape);
}

void CameraZoom::PointerClick(const PointerEvent&) {
    const bool isSecond = Clock::RealTime() - lastTap < secondTapSeconds;
    // The -1 uses the pair up, so a quick third tap starts a new pair.
    lastTap = isSecond ? -1 : Clock::RealTime();
    const bool isWide = Screen::Size().x > Screen::Size().y;
    if (!isSecond || !levelCameraMovement->CanZoom || !isWide || zooming) return;
    const bool isLowest = levelCameraMovement->Object().WorldPosition().y <= levelCameraMovement->minHeight;
    // From the lowest height the only way is up; elsewhere the direction alternates.
    cameraUp = isLowest || !cameraUp;
    zooming = Start(ZoomCamera(cameraUp ? 1.0f : -1.0f));
}

Routine CameraZoom::ZoomCamera(float direction) {
    SceneObject& eye = levelCameraMovement->Object();
    for (float time = 0; time < zoomSeconds; co_await NextFrame()) {
        // The last step is cut to the time left. With a multiplier of 8, short frames add up to 2
        // * 8 * 0.3 = 4.8 units.
        const float step = std::min(Clock::Delta(), zoomSeconds - time);
        time += Clock::Delta();
        const float share = std::clamp(step * zoomMultiplierLandscape, 0.0f, 1.0f);
        glm::vec3 place = eye.WorldPosition() + glm::vec3(0, unitsAhead * direction * share, 0);
        // The boneyard hangs before the eye. From a lower one it would come to lie under the table.
        place.y = std::max(place.y, levelCameraMovement->minHeight);
        eye.SetWorldPosition(place);
    }
}
