/*
 * Keeps the tiles on a wheel and animates them. Deal fills the slots, sets the wheel back and
 * draws the slot for the round; the coroutines then show the tiles, turn the wheel, bring the
 * chosen tile nearer and hide them all. Tiles stay fixed to their slots, so turning changes only
 * the wheel's angle.
 */
#include "game/minigames/hilo/HiLoRing.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Panel.h"
#include "game/minigames/hilo/HiLoBone.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <glm/trigonometric.hpp>
#include <numeric>

namespace {

constexpr float secondsBetweenBones = 0.015f;
constexpr float overshoot = 0.35f; // of the way to the next slot
constexpr float nearness = 1.12f;  // how much larger the tile is that has come nearer
constexpr float secondsToComeNearer = 0.25f;

// Whole turns before it stops: fewer if the way to the slot is long.
constexpr int turnsToNear = 4;
constexpr int turnsToFar = 3;

}

void HiLoRing::Fields(FieldList& f) {
    f("boneTemplate", boneTemplate);
    f("wheel", wheel);
    f("frame", frame);
    f("radius", radius);
    f("timeToRotFullCircle", timeToRotFullCircle);
    f("bones", bones);
}

// --- Its tiles

void HiLoRing::Deal(const std::vector<Bone>& tiles) {
    // Tiles are created once and reused, so each later deal must bring at least as many as the
    // first.
    if (bones.empty()) CreateBones(tiles.size());
    Turn(0);
    frame->Object().SetScale(1);
    for (std::size_t i = 0; i < bones.size(); ++i) {
        SceneObject& object = bones[i]->Object();
        object.SetActive(false);
        // Undoes what PutInFront did to the last target, which had grown; the others had gone
        // dark.
        object.SetScale(boneScale);
        bones[i]->Show(tiles[i]);
        bones[i]->SetDark(false);
    }
    // Drawn only after the slots are filled, since DrawTarget compares the sums of the tiles in
    // them.
    target = DrawTarget();
}

void HiLoRing::CreateBones(std::size_t count) {
    // The size must be set before the loop, because angle() divides by it.
    bones.resize(count);
    for (std::size_t i = 0; i < count; ++i) {
        SceneObject& object = boneTemplate->Create(wheel);
        const float degrees = static_cast<float>(i) * angle();
        const float direction = glm::radians(degrees);
        // Slot 0 lies at (0, -radius), straight below. With 28 tiles, slot 7 is at 90 degrees and
        // so at (radius, 0), to the right.
        object.SetOffset(radius * glm::vec2(std::sin(direction), -std::cos(direction)));
        object.SetAngles({0, 0, degrees});
        boneScale = object.Scale();
        bones[i] = object.Get<HiLoBone>();
    }
}

const Bone& HiLoRing::BoneIn(int slot) const {
    return bones[static_cast<std::size_t>(slot)]->bone;
}

float HiLoRing::angle() const {
    return 360.0f / static_cast<float>(bones.size());
}

void HiLoRing::SetFrame(const Color& color) {
    frame->color = color;
}

// --- Who is how far from whom

std::vector<int> HiLoRing::FarthestFrom(int slot) const {
    const int count = static_cast<int>(bones.size());
    const auto distance = [=](int other) {
        const int way = std::abs(other - slot);
        // The shorter way round counts: with 28 slots, slots 2 and 27 are 25 apart one way and 3
        // the other, so 3.
        return std::min(way, count - way);
    };
    std::vector<int> slots(bones.size());
    std::iota(slots.begin(), slots.end(), 0);
    // The slot itself has distance 0 and comes last. Equal distances keep their slot order, so the
    // two sides take turns.
    std::ranges::stable_sort(slots, std::greater(), distance);
    return slots;
}

int HiLoRing::DrawTarget() const {
    std::vector<int> slots(bones.size());
    std::iota(slots.begin(), slots.end(), 0);
    // Slot 0 always drops out too, as its sum equals itself.
    std::erase_if(slots, [this](int slot) { return BoneIn(slot).GetSumValue() == BoneIn(0).GetSumValue(); });
    return slots.at(static_cast<std::size_t>(Random::Range(0, static_cast<int>(slots.size()))));
}

// --- How it moves

Routine HiLoRing::ShowBones() {
    for (std::size_t i = 0; i < bones.size(); ++i) {
        bones[i]->Object().SetActive(true);
        co_await Seconds(secondsBetweenBones);
    }
}

Routine HiLoRing::HideBones(int last) {
    const std::vector<int> slots = FarthestFrom(last);
    for (const int slot : slots) {
        bones[slot]->Object().SetActive(false);
        co_await Seconds(secondsBetweenBones);
    }
}

Routine HiLoRing::RotateTo(int slot) {
    SoundManager::PlayOneShot(SoundEffectType::HiloCircleSpin);
    const bool isNear = slot <= static_cast<int>(bones.size()) / 2;
    // With 28 tiles, slot 7 is near and takes 90 + 1440 = 1530 degrees; slot 21 is far and takes
    // 270 + 1080 = 1350. At 1.2 seconds a turn that makes 5.1 and 4.5 seconds.
    const float way = static_cast<float>(slot) * angle() + 360 * (isNear ? turnsToNear : turnsToFar);
    const float tooFar = way + overshoot * angle();
    co_await Turn(0, tooFar, timeToRotFullCircle * way / 360, Ease::InOutSine);
    co_await Turn(tooFar, way, timeToRotFullCircle, Ease::OutSine);
}

// A tween would ask for memory in the middle of the way.
Routine HiLoRing::Turn(float from, float to, float seconds, Ease ease) {
    for (float time = 0; time < seconds;) {
        co_await NextFrame();
        time += static_cast<float>(Clock::Delta());
        // The share is capped at 1, so a long last frame still ends exactly at the target angle.
        Turn(from + (to - from) * Eased(ease, std::min(time / seconds, 1.0f)));
    }
}

void HiLoRing::Turn(float degrees) {
    // Negative, so that turning by a slot's own angle brings that slot down to where slot 0 began.
    wheel->SetAngles({0, 0, -degrees});
}

Routine HiLoRing::PutInFront(int slot) {
    SoundManager::PlayOneShot(SoundEffectType::HiLoAfterRolling);
    const std::vector<int> slots = FarthestFrom(slot);
    // The chosen slot is last in this order, so the darkness closes in on it from the far side.
    for (const int other : slots) {
        bones[other]->SetDark(other != slot);
        co_await Seconds(secondsBetweenBones);
    }
    SoundManager::PlayOneShot(SoundEffectType::HiloCircleHiglited);
    SceneObject& target = bones[slot]->Object();
    // Frame and tile grow together for the same time, so waiting for the tile is enough.
    Tween::Scale(frame->Object(), nearness, secondsToComeNearer).With(Ease::OutSine);
    co_await Tween::Scale(target, target.Scale() * nearness, secondsToComeNearer).With(Ease::OutSine);
}
