#pragma once
#include <cstdint>

// How a match is started.
struct MatchStartConfig {
    enum class MatchType : std::uint8_t { TutorialAllFive, LocalAllFive, ServerAllFive, LocalDrawBlock };

    MatchType matchType = MatchType::TutorialAllFive;
};
