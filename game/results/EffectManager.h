#pragma once
#include "engine/scene/Component.h"
#include "game/store/IStoreBuyableItem.h"

#include <vector>

// Shows in the middle of the screen what was won, beside each other, and lets it fly to its counters.
class EffectManager : public Component {
public:
    static inline Ref<EffectManager> I;

    // Gives the seconds that it takes.
    float ShowRewards(const std::vector<const IStoreBuyableItem*>& items);

protected:
    void Created() override;

private:
    void ShowReward(const IStoreBuyableItem& item, float x);
};
