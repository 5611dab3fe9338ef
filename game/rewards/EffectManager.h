#pragma once
#include "engine/scene/Template.h"
#include "game/data/goods/IStoreBuyableItem.h"
#include "game/rewards/ShowEffect.h"

#include <vector>

class ParticleEffect;

// Shows what was won in a row across the middle of the screen, and lets it fly to its counters.
class ShowBigCurrencyEffectController : public Component {
public:
    void Execute(const std::vector<const IStoreBuyableItem*>& items);
    float effectDuration() const { return effectParams->effectDuration(); }

    void Fields(FieldList& f) override;

private:
    void Execute(const IStoreBuyableItem& item, glm::vec3 showPosition);

    Ref<Template> effectTemplate;
    Ref<ShowEffectParams> effectParams;
};

// The large effects that all screens share.
class EffectManager : public Component {
public:
    static inline Ref<EffectManager> I;

    // With a burst of stars. Gives the seconds that it takes.
    float ShowRewards(const std::vector<const IStoreBuyableItem*>& items);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<ShowBigCurrencyEffectController> bigCurrencyEffect;
    Ref<ParticleEffect> starParticles;
};
