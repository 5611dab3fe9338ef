/*
 * Reads a reward from a JSON object whose names are item spellings and whose values are amounts,
 * and writes one back in the same form.
 */
#include "game/data/goods/RewardHelper.h"

#include "game/data/goods/StoreBuyableItemUtility.h"

#include <algorithm>
#include <limits>

std::optional<Reward> RewardHelper::FromJson(const Json& rewardConfig) {
    if (!rewardConfig.IsObject()) return std::nullopt;
    using Amount = std::numeric_limits<int>;
    // The message carries no reason, so the caller has to set it.
    Reward reward(CurrencyFlowPlace::None);
    for (const auto& [name, amount] : rewardConfig.Members()) {
        // Brought into range before the cast: 3000000000 becomes 2147483647 instead of wrapping
        // round.
        const std::int64_t whole = std::clamp<std::int64_t>(amount.Whole(), Amount::min(), Amount::max());
        reward.AddItem({StoreBuyableItemUtility::FromString(name), static_cast<int>(whole)});
    }
    return reward;
}

std::string RewardHelper::ToJson(const std::optional<Reward>& reward) {
    // No reward is written as an object without members.
    Json json = Json::Object();
    if (reward) {
        for (const RewardItem& item : reward->Items()) {
            json.Add(StoreBuyableItemUtility::ToString(item.Type()), item.Amount());
        }
    }
    return json.Print();
}
