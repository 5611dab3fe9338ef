/*
 * Draws 4000 times from small lists of prizes and compares how often each wins with its share of
 * the weights. Without a positive weight the last prize wins.
 */
#include "game/minigames/SpinwheelPrize.h"

#include <gmock/gmock.h>

using testing::Each;
using testing::ElementsAreArray;

TEST(SpinwheelPrize, is_won_as_often_as_it_is_heavy) {
    constexpr int draws = 4000;
    struct Case {
        std::vector<int> weights;
        std::vector<double> shares;
    };
    const Case cases[] = {
        {{10, 0, 10}, {0.5, 0, 0.5}}, {{0, 0, 5}, {0, 0, 1}}, {{0, 0, 0}, {0, 0, 1}}, {{-3}, {1}},
        {{1, 3}, {0.25, 0.75}},
    };
    Random::Seed(1);
    for (const Case& at : cases) {
        std::vector<SpinwheelPrize> prizes;
        for (const int weight : at.weights) prizes.push_back({.weight = weight});
        std::vector<int> won(prizes.size());
        for (int i = 0; i < draws; ++i) {
            const SpinwheelPrize& prize = SpinwheelPrize::GetRandom(prizes);
            // GetRandom returns a reference into the list, so the distance from its start is the
            // index. A copy would break this.
            ++won[static_cast<std::size_t>(&prize - prizes.data())];
        }
        for (std::size_t i = 0; i < won.size(); ++i) {
            EXPECT_NEAR(won[i], at.shares[i] * draws, at.shares[i] == 0 || at.shares[i] == 1 ? 0 : 120) << i;
        }
    }
}
