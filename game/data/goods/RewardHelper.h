/*
 * Turns rewards into JSON and back. The readers that take a whole response pick out one member and
 * pass it to the last FromJson, which gives nullopt for anything but an object; an empty object
 * gives a reward without items.
 */
#pragma once
#include "engine/text/Json.h"
#include "game/data/goods/Reward.h"

#include <optional>
#include <string>
#include <string_view>

// Rewards as they travel: {"dominoChips":250,"token":1}.
class RewardHelper {
public:
    // None if the message has none.
    static std::optional<Reward> FromLinkBonus(const Json& response) { return FromJson(response, "bonus"); }
    static std::optional<Reward> FromJson(const Json& response, std::string_view rewardKey) {
        return FromJson(response[rewardKey]);
    }
    static std::optional<Reward> FromJson(const Json& rewardConfig);

    static std::string ToJson(const std::optional<Reward>& reward);
};
