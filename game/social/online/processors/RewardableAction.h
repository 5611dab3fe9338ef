#pragma once
#include <cstdint>
#include <string_view>

// A small game to which a gift leads.
enum class RewardableAction : std::uint8_t { None, SpinWheel, Scratcher, HiLo };

class RewardableActionUtility {
public:
    static RewardableAction FromString(std::string_view item);
    static std::string_view ToString(RewardableAction item);
    // Empty if there is none.
    static std::string_view GetMiniGameScene(RewardableAction item);
};
