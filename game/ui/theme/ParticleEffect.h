#pragma once
#include "engine/ui/Particles.h"

// Stars that burst anew each time a reward is shown.
class ParticleEffect : public Component {
public:
    Ref<Particles> particles;

    // What flies already goes on.
    void Show();
    void SetActiveParticles(bool isActive) { particles->Object().SetActive(isActive); }

    void Fields(FieldList& f) override { f("particles", particles); }

protected:
    void Created() override;
};
