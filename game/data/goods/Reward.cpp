/*
 * Builds a reward from the counts of an ad and takes single items out of a reward again.
 */
#include "game/data/goods/Reward.h"

#include <algorithm>
#include <utility>

Reward::Reward(const AdRewardItem& adReward) : id(adReward.rewardId) {
    const std::pair<StoreBuyableItem, int> counts[] = {{StoreBuyableItem::DominoChips, adReward.chipsCount},
                                                       {StoreBuyableItem::GoldBones, adReward.goldBonesCount},
                                                       {StoreBuyableItem::Token, adReward.tokensCount}};
    for (const auto& [type, count] : counts) {
        // A count of 0 or less makes no item: 100 chips, 0 bones and 2 tokens give two items.
        if (count > 0) items.emplace_back(type, count);
    }
}

void Reward::RemoveItem(const RewardItem& item) {
    // Only the first item with the same type and amount goes; without one nothing changes.
    const auto found = std::ranges::find(items, item);
    if (found != items.end()) items.erase(found);
}
