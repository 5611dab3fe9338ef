#include "game/ui/theme/ParticleEffect.h"

// They begin to play once everything around them is in its place.
void ParticleEffect::Created() {
    SetActiveParticles(false);
    CallLater(0, &ParticleEffect::SetActiveParticles, true);
}

void ParticleEffect::Show() {
    particles->Stop();
    for (const Ref<Particles>& each : particles->Object().GetAllDown<Particles>()) each->Play();
}
