/*
 * Holds a table of rewards by id and a first-in, first-out queue of those earned. The queue takes
 * copies, so a later SetConfigData doesn't alter a reward that already waits in it.
 */
#include "game/ads/RewardConfig.h"

void RewardConfig::SetConfigData(const std::vector<AdRewardItem>& items) {
    // If an id occurs twice in the list, the later item wins.
    for (const AdRewardItem& item : items) rewards[item.rewardId] = item;
}

void RewardConfig::SetAdReward(const std::string& id) {
    const auto reward = rewards.find(id);
    if (reward == rewards.end()) return;
    rewardQueue.push_back(reward->second);
    // The reason is set on the queued copy; the entry in the table keeps its own.
    rewardQueue.back().rewardReason = CurrencyFlowPlace::Ad;
}

std::optional<AdRewardItem> RewardConfig::GetNextReward() {
    if (rewardQueue.empty()) return std::nullopt;
    const AdRewardItem next = rewardQueue.front();
    rewardQueue.pop_front();
    return next;
}
