#pragma once
#include <string_view>

// What this device remembers of the player's opinion.
namespace RateUsKeys {

constexpr std::string_view isVoted = "RateUsPlayerNotVote"; // 1 once he has voted, 0 if he was only asked
constexpr std::string_view stars = "rateUsVoteKey";
constexpr std::string_view reason = "rateUsReasonsKey"; // for few of them

}
