#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/Random.h"
#include "game/data/MiniGamesWinData.h"

#include <algorithm>
#include <string>
#include <vector>

// What can be won in one of the small games. Each game has a list of its own: the heavier a prize, the more
// often it is won.
struct SpinwheelPrize {
    MiniGamePrizeType type = MiniGamePrizeType::Chips;
    std::string Name;
    int amount = 0;
    std::string _id; // equal prizes have the same
    int weight = 0;

    std::string ToString() const; // for the log

    // The one that is won, out of at least one. Where none has a weight it is the last.
    template<class Prize>
    static const Prize& GetRandom(const std::vector<Prize>& prizes) {
        int total = 0;
        for (const Prize& prize : prizes) total += prize.weight;
        const int place = Random::Range(0, total);
        int end = 0;
        const auto isThere = [&](const Prize& prize) { return (end += prize.weight) > place; };
        const auto won = std::ranges::find_if(prizes, isThere);
        return won == prizes.end() ? prizes.back() : *won;
    }

    void Fields(FieldList& f);
};
