#pragma once
#include <cstdint>

enum class MissionType : std::uint8_t { PlayRound, WinMatch, EarnChips };

// One of the day's tasks. The server counts its progress and pays its reward.
struct Mission {
    struct MissionReward {
        int dominoChipsAmount = 0;
    };

    MissionType type = MissionType::PlayRound;
    int progress = 0;
    int goal = 0;
    MissionReward reward;
    bool isClaimed = false;
};
