#pragma once
#include "engine/draw/Picture.h"

#include <string>
#include <vector>

// What players read between two rounds: who has won how much, and how much is missing.
struct RoundSummaryViewConfig {
    struct Player {
        std::string username;
        int roundValue = 0;
        int totalValue = 0;
        Ref<Picture> icon;
        bool vip = false;
    };

    std::vector<Player> Players; // the user first
    bool HaveBonus = false;      // he may play for more points
    bool RoundWon = false;
    int PointsToWinAmount = 0;
    int RoundNumber = 0;
    int WaitingTime = 0; // seconds in which he has to take the bonus
};
