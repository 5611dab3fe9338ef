#pragma once
#include <cstdint>
#include <string>

enum class MissionType : std::uint8_t { PlayRound, WinMatch, EarnChips };

// One of the day's tasks. The server counts its progress and pays its reward.
struct Mission {
    struct MissionReward {
        int dominoChipsAmount = 0;

        std::string ToString() const;
    };

    MissionType type = MissionType::PlayRound;
    int progress = 0;
    int goal = 0;
    MissionReward reward;
    bool isClaimed = false;

    std::string ToString() const; // three lines for the log
};
