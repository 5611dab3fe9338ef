#pragma once
#include "engine/scene/Fields.h"
#include "game/data/goods/CurrencyFlowPlace.h"

#include <string>

// What watching an ad at one place in the game gives.
struct AdRewardItem {
    std::string rewardId; // the place
    int chipsCount = 0;
    int goldBonesCount = 0;
    int tokensCount = 0;
    CurrencyFlowPlace rewardReason = CurrencyFlowPlace::None; // not part of the stored form

    void Fields(FieldList& f) {
        f("rewardId", rewardId);
        f("chipsCount", chipsCount);
        f("goldBonesCount", goldBonesCount);
        f("tokensCount", tokensCount);
    }
};
