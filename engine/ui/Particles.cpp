/*
 * Emits small pictures, moves them on and paints them in one go. Each frame first ages those in
 * the air and removes the ended ones, then emits the new ones that are due. A particle stores only
 * its start, speed, life and age; its place, size and colour are worked out from the age when it
 * is painted. Play and Stop govern the emitting alone, so those in the air fly on after a Stop.
 */
#include "engine/ui/Particles.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Brush.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

void Particles::Enabled() {
    Graphic::Enabled();
    stopsPointers = false;
    // Taken before the first Move, or a trail would be shifted by the way from an older place.
    lastPlace = Object().WorldPosition();
    // Others fly elsewhere, in another way.
    chance = static_cast<std::uint32_t>(std::abs(lastPlace.x) * 31 + std::abs(lastPlace.y) * 17) + 1;
    if (playsWhenShown) Play();
}

void Particles::Disabled() {
    Graphic::Disabled();
    Stop();
    Clear();
}

void Particles::Play() {
    isPlaying = true;
    played = 0;
    waiting = 0;
    for (int i = 0; i < burst; ++i) Emit();
}

void Particles::Stop() {
    isPlaying = false;
}

void Particles::Clear() {
    flying.clear();
}

float Particles::Between(glm::vec2 range) {
    // The unsigned product wraps round, which is meant. The upper 24 bits fit a float exactly and
    // give a part from 0 up to, but not including, 1.
    chance = chance * 1664525 + 1013904223;
    return glm::mix(range.x, range.y, static_cast<float>(chance >> 8) / (1 << 24));
}

void Particles::Emit() {
    // Half the spread lies on each side: a direction of 90 with a spread of 60 gives angles from
    // 60 to 120.
    const float angle = glm::radians(direction + Between({-0.5f, 0.5f}) * spread);
    flying.push_back({.start = glm::vec2(0),
                      .speed = Between(speed) * glm::vec2(std::cos(angle), std::sin(angle)),
                      .life = std::max(Between(life), 0.001f),
                      .age = 0});
}

void Particles::Frame() {
    const float passed = Clock::Delta();
    // Comes before the emitting, so that new ones are first seen at their start with an age of 0.
    Move(passed);
    if (!isPlaying) return;
    played += passed;
    if (seconds > 0 && played >= seconds) Stop();
    // The fraction is kept for later frames: a rate of 30 over 0.05 seconds makes 1.5, so one is
    // emitted and 0.5 waits. In the frame that stops it, what is due still comes.
    for (waiting += rate * passed; waiting >= 1; --waiting) Emit();
}

void Particles::Move(float passed) {
    const glm::vec3 place = Object().WorldPosition();
    if (leavesTrail && place != lastPlace) {
        // The old place, seen from the object where it is now, is the shift that leaves the
        // particles standing in the world.
        const glm::vec2 back(Object().FromWorld(lastPlace));
        for (Particle& particle : flying) particle.start += back;
    }
    lastPlace = place;

    std::size_t ended = 0;
    for (Particle& particle : flying) {
        particle.age += passed;
        ended += particle.age >= particle.life;
    }
    if (ended == 0) return;
    // They are removed before anyone is told, so a listener may play or clear without disturbing a
    // loop over the list. The target is checked again for each one, as a listener may take it
    // away.
    std::erase_if(flying, [](const Particle& particle) { return particle.age >= particle.life; });
    for (; target && ended > 0; --ended) {
        OnArrived.Raise();
        arrived.Run();
    }
}

glm::vec2 Particles::Goal() const {
    return target ? glm::vec2(Object().FromWorld(target->WorldPosition())) : glm::vec2(0);
}

// Flies freely at first, and is drawn to the goal more and more.
glm::vec2 Particles::PlaceOf(const Particle& particle, glm::vec2 goal) const {
    const float age = particle.age;
    const glm::vec2 free = particle.start + particle.speed * age + pull * age * age * 0.5f;
    if (!target) return free;
    const float gone = age / particle.life;
    // The cube holds the pull back: at half the life it is 0.125 of the way, and at the end it is
    // exactly at the goal.
    return glm::mix(free, goal, gone * gone * gone);
}

bool Particles::IsOutdated() {
    // After the last one has gone, one more painting is needed to wipe it away; isPainted
    // remembers that.
    return isPainted || !flying.empty();
}

void Particles::Paint(Brush& brush) {
    isPainted = !flying.empty();
    if (!picture) return;
    brush.picture = picture;
    const glm::vec2 goal = Goal();
    for (const Particle& particle : flying) {
        const float gone = particle.age / particle.life;
        const glm::vec2 area(glm::mix(size.x, size.y, gone));
        const Color tint = color * Lerp(Color(), endColor, gone * gone * gone);
        brush.PaintPicture({PlaceOf(particle, goal) - area * 0.5f, area}, picture->Part(), tint);
    }
}

void Particles::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("picture", picture);
    f("burst", burst);
    f("rate", rate);
    f("seconds", seconds);
    f("life", life);
    f("speed", speed);
    f("direction", direction);
    f("spread", spread);
    f("pull", pull);
    f("size", size);
    f("endColor", endColor);
    f("target", target);
    f("playsWhenShown", playsWhenShown);
    f("leavesTrail", leavesTrail);
    f("arrived", arrived);
    f.Action("Play", &Particles::Play);
    f.Action("Stop", &Particles::Stop);
    f.Action("Clear", &Particles::Clear);
}
