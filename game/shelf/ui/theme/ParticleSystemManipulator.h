/*
 * Offers two actions, play and clear, which reach the particle systems through the object of a
 * single reference.
 */
#pragma once
#include "engine/ui/Particles.h"

// Lets animations and buttons start particles and clear them away.
class ParticleSystemManipulator : public Component {
public:
    Ref<Particles> particleSystemToStart;

    void StartParentParticleSystem() { ForAll(&Particles::Play); }
    void ClearParticleSystem() { ForAll(&Particles::Clear); }

    void Fields(FieldList& f) override {
        f("particleSystemToStart", particleSystemToStart);
        f.Action("StartParentParticleSystem", &ParticleSystemManipulator::StartParentParticleSystem);
        f.Action("ClearParticleSystem", &ParticleSystemManipulator::ClearParticleSystem);
    }

private:
    // Takes the method to call, so that both actions share one walk. The systems are looked up
    // anew on each call, so the list cannot grow stale; without a reference nothing happens.
    void ForAll(void (Particles::*operation)()) {
        if (!particleSystemToStart) return;
        for (const Ref<Particles>& each : particleSystemToStart->Object().GetAllDown<Particles>())
            (each.Get()->*operation)();
    }
};
