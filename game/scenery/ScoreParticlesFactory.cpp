/*
 * Sends one spark object from each given tile towards the camera. StartParticles fills up the pool
 * tableParticles, starts a routine for each tile and plans ResetAllParticles, which hides the
 * whole pool. The objects are kept, so the pool grows only when a call brings more tiles than any
 * before.
 */
#include "game/scenery/ScoreParticlesFactory.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace {

constexpr float flightSeconds = 0.4f;
constexpr float shownSeconds = 1;
constexpr float endHeight = 3;
constexpr float bulge = 2; // to the side of the way

}

void ScoreParticlesFactory::Fields(FieldList& f) {
    f("particleTemplate", particleTemplate);
}

void ScoreParticlesFactory::StartParticles(const std::vector<Ref<SceneObject>>& tiles) {
    if (tiles.empty()) return;
    while (tableParticles.size() < tiles.size()) {
        tableParticles.push_back(&particleTemplate->Create(&Object()));
        tableParticles.back()->SetActive(false);
    }
    // The first empty entry ends the list: tiles after it get no sparks.
    for (std::size_t i = 0; i < tiles.size() && tiles[i]; ++i) {
        Start(FlyCurrentParticles(tableParticles[i], tiles[i]->WorldPosition() + glm::vec3(0, 1, 0)));
    }
    // The flight takes 0.4 of this one second, so the sparks stay at their target for about 0.6
    // seconds.
    CallLater(shownSeconds, &ScoreParticlesFactory::ResetAllParticles);
}

void ScoreParticlesFactory::ResetAllParticles() {
    for (const Ref<SceneObject>& sparks : tableParticles) sparks->SetActive(false);
}

// The camera may move on the way.
Routine ScoreParticlesFactory::FlyCurrentParticles(Ref<SceneObject> sparks, glm::vec3 from) {
    sparks->SetWorldPosition(from);
    sparks->SetActive(true);
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Clock::Delta() / flightSeconds;
        // Squaring makes the start slow: half of the time, t = 0.5, gives a quarter of the way.
        // The last step can take t past 1, and the cap keeps the sparks from flying beyond the
        // target.
        const float share = std::min(t * t, 1.0f);
        const glm::vec3 eye = Camera::Main()->Object().WorldPosition();
        const glm::vec2 way(eye.x - from.x, eye.z - from.z);
        const float length = glm::length(way);
        // At right angles to the way, seen from above. With the camera straight over the start the
        // length is near 0, and dividing by it would give no usable direction.
        const glm::vec3 side = length > 1e-5f ? glm::vec3(-way.y, 0, way.x) / length : glm::vec3(0);
        const glm::vec3 target(eye.x, endHeight, eye.z);
        // The sine is 0 at both ends and 1 at half of the way, so the path bends aside by up to 2
        // units and still meets start and target.
        sparks->SetWorldPosition(glm::mix(from, target, share) +
                                 side * bulge * std::sin(glm::pi<float>() * share));
    }
}
