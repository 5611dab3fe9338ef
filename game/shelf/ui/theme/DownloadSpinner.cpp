/*
 * Runs a spinner as two routines that follow each other. StartSpin sets the first colours and
 * starts Spin, which grows the object and then loops without an end of its own, until StopSpin
 * puts End in its place. End swells the object, shrinks it and switches it off. The tweens'
 * lengths are divided by speed, so it must not be 0.
 */
#include "game/shelf/ui/theme/DownloadSpinner.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Tween.h"

#include <algorithm>

namespace {

constexpr float smallScale = 0.5f; // from which it grows
constexpr float swollenScale = 1.2f;
constexpr float lastScale = 0.1f;

}

// Moves on to the next pair of colours and wraps around: with 3 colours and colorId 2, the blend
// goes from the third to the first. spinColors must not be empty.
void DownloadSpinner::SetColors() {
    prevColor = spinColors[colorId];
    colorId = (colorId + 1) % spinColors.size();
    nextColor = spinColors[colorId];
}

void DownloadSpinner::StartSpin() {
    colorId = 0;
    SetColors();
    image->color = prevColor;
    Tween::StopAll(Object());
    Start(Spin());
}

Routine DownloadSpinner::Spin() {
    Object().SetScale(smallScale);
    co_await Tween::Scale(Object(), 1, 1 / speed).With(Ease::Linear);
    for (float t = 0;; co_await NextFrame()) {
        t += Clock::Delta() * speed;
        // The blend is complete at two thirds of t and then holds. With speed 2 and limit 1 a
        // colour's turn lasts half a second, and the new colour is reached after a third of a
        // second.
        image->color = Lerp(prevColor, nextColor, std::min(t * 1.5f, 1.0f));
        arrow->SetAngles(arrow->Angles() + glm::vec3(0, 0, angleSpeed * Clock::Delta()));
        if (t <= limit) continue;
        t = 0;
        SetColors();
    }
}

void DownloadSpinner::StopSpin() {
    if (!IsActive()) return;
    // Both the routine and the tweens have to stop, or Spin would go on colouring and its growing
    // would work against the scaling in End.
    StopAllRoutines();
    Tween::StopAll(Object());
    Start(End());
}

Routine DownloadSpinner::End() {
    co_await Tween::Scale(Object(), swollenScale, 1 / (3 * speed)).With(Ease::Linear);
    co_await Tween::Scale(Object(), lastScale, 1 / speed).With(Ease::Linear);
    Object().SetActive(false);
}

void DownloadSpinner::Fields(FieldList& f) {
    f("spinColors", spinColors);
    f("arrow", arrow);
    f("speed", speed);
    f("limit", limit);
    f("angleSpeed", angleSpeed);
}
