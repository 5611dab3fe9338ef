/*
 * Animates the tiles of the logo and their shadows, either falling in or bouncing on the spot.
 * Animate stops the running routine and starts the part's own AnimateFalling, where a bounce has a
 * quick rise before the way down that both share. Positions and scales are worked out from those
 * stored by Created, so a routine that is cut short leaves no drift.
 */
#include "game/menu/sign/MainLogoBone.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Ease.h"
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float speedOfBounce = 3.5f;
// In a bounce the rise moves t by 3.5 * 2.5 = 8.75 a second, about 0.11 seconds in all, and the
// way down takes about 0.29.
constexpr float riseIsFaster = 2.5f; // than the way down
constexpr float sizeOfFall = 2;
constexpr float sizeOfBounce = 1.35f; // its neighbours are close

// How much farther from the middle of the sign a tile is in the air.
constexpr float spreadOfFall = 1.5f;
constexpr float spreadOfBounce = 0.1f;

float Between(float from, float to, Ease ease, float time) {
    return std::lerp(from, to, Eased(ease, time));
}

}

void FallingLogoPart::Created() {
    image = Object().Get<Image>();
    initPosition = Object().Position();
    initScale = Object().Scale();
}

void FallingLogoPart::SetAlpha(float alpha) {
    image->color = image->color.WithAlpha(alpha);
}

void FallingLogoPart::Animate(bool isBouncing) {
    Object().SetActive(true);
    Stop(animateRoutine);
    animateRoutine = Start(AnimateFalling(isBouncing));
}

Routine MainLogoBone::AnimateFalling(bool isBouncing) {
    SceneObject& object = Object();
    const float size = initScale.x;
    const float spread = isBouncing ? spreadOfBounce : spreadOfFall;
    const float high = size * (isBouncing ? sizeOfBounce : sizeOfFall);
    const auto place = [&](float scale, float away) {
        object.SetScale({scale, scale, initScale.z});
        // Scales the distance from the origin: a tile at x = 100 starts its fall at 250, and
        // bounces out to 110.
        object.SetPosition(initPosition * glm::vec3(1 + away, 1 + away, 1));
    };
    if (isBouncing) {
        animationSpeed = speedOfBounce;
        for (float t = 0; t < 1; co_await NextFrame()) {
            t = std::min(t + animationSpeed * riseIsFaster * Clock::Delta(), 1.0f);
            place(Between(size, high, Ease::InOutCubic, t), Between(0, spread, Ease::InOutCubic, t));
            SetAlpha(1 - 0.2f * t);
        }
    }
    for (float t = 0; t < 1; co_await NextFrame()) {
        t = std::min(t + animationSpeed * Clock::Delta(), 1.0f);
        place(Between(high, size, Ease::OutBounce, t), Between(spread, 0, Ease::OutBounce, t));
        // A bounce returns from the 0.8 that the rise ended on, while a fall starts unseen and is
        // opaque from about t = 0.56.
        SetAlpha(std::min(isBouncing ? 0.2f * t + 0.8f : 1.8f * t, 1.0f));
    }
}

void MainLogoBoneShadow::Fields(FieldList& f) {
    FallingLogoPart::Fields(f);
    f("distanceX", distanceX);
}

Routine MainLogoBoneShadow::AnimateFalling(bool isBouncing) {
    const auto slide = [this](float x) { Object().SetPosition(initPosition + glm::vec3(x, 0, 0)); };
    if (isBouncing) {
        animationSpeed = speedOfBounce;
        for (float t = 0; t < 1; co_await NextFrame()) {
            t = std::min(t + animationSpeed * riseIsFaster * Clock::Delta(), 1.0f);
            slide(Between(0, distanceX, Ease::InOutCubic, t));
            SetAlpha(1 - t);
        }
    }
    for (float t = 0; t < 1; co_await NextFrame()) {
        t = std::min(t + animationSpeed * Clock::Delta(), 1.0f);
        slide(Between(distanceX, 0, Ease::OutBounce, t));
        // InExpo keeps the shadow faint until the tile is nearly down.
        SetAlpha(Eased(Ease::InExpo, t));
    }
}
