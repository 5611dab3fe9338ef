/*
 * Checks who lays the first tile of a round. Opening::Find looks through the hands of all the
 * players and answers with a seat and a tile: a double before everything else, then the tile with
 * the most pips.
 */
#include "game/table/Opening.h"

#include <gtest/gtest.h>
#include <vector>

TEST(Opening, is_for_the_highest_double_or_else_the_heaviest_tile) {
    struct Case {
        std::vector<std::vector<Bone>> hands;
        int seat;
        Bone bone;
    };
    // Even 0-0 goes before 6-5 with its 11 pips. 5-4 and 6-3 both have 9, so the higher half
    // decides. In the fifth case seat 1 stands for its first tile of 8, the 5-3, which loses to
    // the 6-2 of seat 2. Of two seats with the same tile the first opens, and an empty hand is
    // passed over.
    const Case cases[] = {
        {{{{6, 5}, {0, 0}}, {{6, 4}, {1, 2}}}, 0, {0, 0}},
        {{{{3, 3}}, {{2, 2}, {5, 5}}, {{4, 4}}}, 1, {5, 5}},
        {{{{6, 3}, {1, 2}}, {{6, 4}}}, 1, {6, 4}},
        {{{{5, 4}}, {{6, 3}}}, 1, {6, 3}},                   // equal, but for the higher half
        {{{{1, 0}}, {{5, 3}, {6, 2}}, {{6, 2}}}, 2, {6, 2}}, // of equal tiles the first in the hand counts
        {{{{2, 1}}, {}, {{2, 1}}}, 0, {2, 1}},
    };
    for (const Case& each : cases) {
        std::vector<SimplePlayerInfo> players(each.hands.size());
        for (std::size_t seat = 0; seat < players.size(); ++seat) {
            players[seat].index = static_cast<int>(seat);
            players[seat].SetBones(each.hands[seat]);
        }
        const Opening opening = Opening::Find(players);
        EXPECT_EQ(opening.seat, each.seat) << each.bone.ToString();
        EXPECT_EQ(opening.bone, each.bone);
    }
}
