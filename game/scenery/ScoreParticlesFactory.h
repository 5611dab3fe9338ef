#pragma once
#include "engine/scene/Component.h"

#include <glm/vec3.hpp>
#include <vector>

class Template;

// Sparks that rise from the open ends that have scored, and fly up to the player.
class ScoreParticlesFactory : public Component {
public:
    void StartParticles(const std::vector<Ref<SceneObject>>& tiles);
    void ResetAllParticles();

    void Fields(FieldList& f) override;

private:
    Routine FlyCurrentParticles(Ref<SceneObject> sparks, glm::vec3 from);

    Ref<Template> particleTemplate;
    std::vector<Ref<SceneObject>> tableParticles; // those that there were once, for the next time
};
