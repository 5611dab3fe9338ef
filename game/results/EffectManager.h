#pragma once
#include "engine/scene/Component.h"
#include "game/store/IStoreBuyableItem.h"

#include <vector>

// Lets what was won rise from the middle of the screen and fly to its counter.
class EffectManager : public Component {
public:
    static inline Ref<EffectManager> I;

    // Gives the seconds that it takes.
    float ShowRewards(const std::vector<const IStoreBuyableItem*>& items);

protected:
    void Created() override;
};
