#pragma once
#include "engine/scene/Classes.h"
#include "game/data/goods/AdRewardItem.h"

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What a player gets for watching an ad, by the place in the game that offers it; and what he has earned so,
// until it is claimed.
class RewardConfig : public DataAsset {
public:
    using DataAsset::DataAsset;

    static Ref<RewardConfig> Load(std::string_view path) { return LoadData<RewardConfig>(path); }

    // Places that are not among them keep theirs.
    void SetConfigData(const std::vector<AdRewardItem>& items);

    // He has watched one there. Nothing is earned at a place without a reward.
    void SetAdReward(const std::string& id);
    bool IsAnyInRewardQueue() const { return !rewardQueue.empty(); }
    // The oldest one, which is in the queue no more.
    std::optional<AdRewardItem> GetNextReward();

    void Fields(FieldList&) override {}

private:
    std::map<std::string, AdRewardItem> rewards;
    std::deque<AdRewardItem> rewardQueue;
};
