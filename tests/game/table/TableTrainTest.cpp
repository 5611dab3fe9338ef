/*
 * Checks the line of tiles: which sides are open, what the ends add up to, how the line is turned
 * to grow from its first double, and when no tile fits any more. Line lays the placements in order
 * and hands over a pointer to the rules, which the line reads anew at each question. OpenSides and
 * All turn the answers into text and vectors that can be compared. The last test needs the
 * sanitizer, whose hooks count allocations.
 */
#include "game/table/TableTrain.h"
#include "game/basics/LogProvider.h"

#include <gtest/gtest.h>
#include <string>
#include <string_view>
#include <vector>

#ifdef PIPWRIGHT_SANITIZED
#include <sanitizer/allocator_interface.h>
#endif

namespace {

using Placement = TableBoneDescription;
using enum Direction;

constexpr DominoMatchType draw = DominoMatchType::Draw;

// The rules must outlive the line, which keeps the pointer. With null the spinner's Top and Bottom
// open once its sides are taken; with Draw they stay closed.
TableTrain Line(const std::vector<Placement>& placements, const DominoMatchType* rules = nullptr) {
    TableTrain line;
    line.SetRules(rules);
    for (const Placement& placement : placements) line.AddBone(placement);
    return line;
}

template<class List>
auto All(const List& list) {
    // Parentheses matter here: braces would make a vector of two iterators.
    return std::vector(list.begin(), list.end());
}

// The open sides of each tile in the line, as in "T - B".
std::string OpenSides(const TableTrain& line) {
    std::string text;
    for (const Placement& placement : line.Train()) {
        if (!text.empty()) text += ' ';
        const TableTrain::Directions open = line.GetFreeDirections(placement);
        // The letters stand in the order of the enum, Right, Left, Top, Bottom, and must follow it
        // if that changes.
        for (const Direction side : open) text += "RLTB"[static_cast<int>(side)];
        if (open.empty()) text += '-';
    }
    return text;
}

}

TEST(TableTrain, opens_where_the_rules_allow) {
    const Placement root55({5, 5}), right53({5, 3}, {5, 5}, Right), left51({5, 1}, {5, 5}, Left);
    struct Case {
        TableTrain line;
        std::string_view open;
        std::vector<int> values;
        int sum;
    };
    // A first double counts 10, and with 5:3 beside it 10 + 3 = 13. Once both its sides are taken
    // it counts no more, which leaves 3 + 1 = 4. In the last line both ends show a 3: the value is
    // listed once, but the sum is 3 + 3 = 6.
    const Case cases[] = {
        {Line({}), "", {}, 0},
        {Line({{{6, 4}}}), "TB", {6, 4}, 10},
        {Line({root55}), "RL", {5}, 10},
        {Line({root55, right53}), "L B", {5, 3}, 13},
        {Line({root55, right53, left51}), "TB B B", {5, 3, 1}, 4},
        {Line({root55, right53, left51}, &draw), "- B B", {3, 1}, 4},
        {Line({{{6, 4}}, {{4, 4}, {6, 4}, Bottom}}), "T R", {6, 4}, 14},
        {Line({{{3, 4}}, {{4, 5}, {3, 4}, Bottom}, {{5, 3}, {4, 5}, Bottom}}), "T - B", {3}, 6},
    };
    for (const auto& [line, open, values, sum] : cases) {
        EXPECT_EQ(OpenSides(line), open);
        EXPECT_EQ(All(line.GetAcceptableValues()), values);
        EXPECT_EQ(All(line.GetFreeValues()), values);
        EXPECT_EQ(line.GetTableSum(), sum);
        // An empty table adds up to 0 and still must not pass as rounded.
        EXPECT_EQ(line.IsTableSumRounded(), sum == 10);
    }
}

TEST(TableTrain, goes_by_the_game_that_the_room_plays_now) {
    DominoMatchType rules = DominoMatchType::AllFive;
    const TableTrain line = Line({{{5, 5}}, {{5, 3}, {5, 5}, Right}, {{5, 1}, {5, 5}, Left}}, &rules);
    EXPECT_EQ(line.GetAcceptableValues().size(), 3);
    // Changing the variable behind the pointer is enough to close the spinner's 5 and leave 3 and
    // 1.
    rules = DominoMatchType::Block;
    EXPECT_EQ(line.GetAcceptableValues().size(), 2);
}

TEST(TableTrain, lists_open_tiles_for_the_hints_and_for_the_count) {
    const TableTrain lone = Line({{{6, 4}}});
    EXPECT_EQ(lone.GetFreeBonesDescriptions(false).size(), 1);
    // With true, 6:4 is listed once for each open end. Further down, true leaves out the spinner,
    // which no longer counts towards the sum although tiles may still be laid there.
    EXPECT_EQ(lone.GetFreeBonesDescriptions(true).size(), 2);

    const Placement spinner({5, 5}), right({5, 3}, {5, 5}, Right), left({5, 1}, {5, 5}, Left);
    const TableTrain line = Line({spinner, right, left});
    EXPECT_EQ(All(line.GetFreeBonesDescriptions(false)), (std::vector{spinner, right, left}));
    EXPECT_EQ(All(line.GetFreeBonesDescriptions(true)), (std::vector{right, left}));
    const auto open = line.GetBonesAndFreeValues();
    ASSERT_EQ(open.size(), 3);
    EXPECT_EQ(All(open[0].values), (std::vector{5, 5}));
    EXPECT_EQ(All(open[1].values), (std::vector{3}));

    EXPECT_TRUE(line.IsSideOpen(3, right));
    EXPECT_FALSE(line.IsSideOpen(5, right));
}

TEST(TableTrain, foretells_the_sum_of_each_place) {
    TableTrain line = Line({{{3, 5}}});
    const auto positions = line.GetBonePossiblePositions({5, 6});
    ASSERT_EQ(positions.size(), 1);
    EXPECT_EQ(positions[0].description, Placement({5, 6}, {3, 5}, Bottom));
    EXPECT_EQ(positions[0].tableSum, 9);
    EXPECT_TRUE(line.GetBonePossiblePositions({6, 6}).empty());

    const auto fail = [](const TableTrain&) { throw std::runtime_error("a bot's mistake"); };
    EXPECT_THROW(line.SimulateBone({{5, 6}, {3, 5}, Bottom}, fail), std::runtime_error);
    // The tile laid for the trial must be gone again even when the callback throws.
    EXPECT_EQ(line.Train().size(), 1);
}

TEST(TableTrain, grows_from_the_first_double_once_that_is_laid) {
    struct Case {
        std::vector<Placement> before, after;
    };
    // The tiles keep their places in the list while the links between the old first tile and the
    // double turn round. In the third case 6:4 now hangs on 4:1 and 4:1 on 1:1, but 6:2 stays on
    // 6:4. In the last one 4:6 takes the double's Right, so 4:3 moves to its Left.
    const Case cases[] = {
        {{{{6, 4}}, {{4, 4}, {6, 4}, Bottom}}, {{{6, 4}, {4, 4}, Left}, {{4, 4}}}},
        {{{{4, 6}}, {{4, 4}, {4, 6}, Top}}, {{{4, 6}, {4, 4}, Right}, {{4, 4}}}},
        {{{{6, 4}}, {{4, 1}, {6, 4}, Bottom}, {{6, 2}, {6, 4}, Top}, {{1, 1}, {4, 1}, Bottom}},
         {{{6, 4}, {4, 1}, Top}, {{4, 1}, {1, 1}, Left}, {{6, 2}, {6, 4}, Top}, {{1, 1}}}},
        // The line went on beyond the double before anybody made it the root.
        {{{{4, 6}}, {{4, 4}, {4, 6}, Top}, {{4, 3}, {4, 4}, Right}},
         {{{4, 6}, {4, 4}, Right}, {{4, 4}}, {{4, 3}, {4, 4}, Left}}},
    };
    for (const auto& [before, after] : cases) {
        TableTrain line = Line(before);
        const int sum = line.GetTableSum();
        EXPECT_TRUE(line.RestructureTrain());
        EXPECT_EQ(line.Train(), after);
        EXPECT_EQ(line.GetTableSum(), sum);
        EXPECT_TRUE(line.HasSpinner());
        EXPECT_FALSE(line.RestructureTrain());
        EXPECT_EQ(line.Train(), after);
        EXPECT_TRUE(line.Compare(Line(before)));
        EXPECT_FALSE(line.Compare(Line({})));
    }
}

TEST(TableTrain, finds_its_spinner_once) {
    TableTrain line = Line({});
    EXPECT_FALSE(line.RestructureTrain());
    EXPECT_FALSE(line.HasSpinner());
    line.AddBone({{5, 5}});
    EXPECT_FALSE(line.RestructureTrain());
    line.AddBone({{5, 1}, {5, 5}, Right});
    // The double was the first tile already, so no link turns; true tells that the spinner has
    // just been found. A lone double was not enough for that.
    EXPECT_TRUE(line.RestructureTrain());
    line.Reset();
    EXPECT_FALSE(line.IsSpinnerFound());

    line = Line({{{5, 5}}});
    EXPECT_EQ(line.Spinner(), Placement({5, 5}));
    line.AddBone({{5, 1}, {5, 5}, Right});
    // Spinner has marked it already, so there is nothing left to find.
    EXPECT_FALSE(line.RestructureTrain());
}

TEST(TableTrain, is_blocked_when_no_tile_left_fits) {
    EXPECT_FALSE(Line({}).IsLocked());
    EXPECT_FALSE(Line({}).CheckForLock({}));

    // 1 at both ends, and all seven tiles with a 1 in the line.
    std::vector<Placement> ones = {{{1, 2}},
                                   {{2, 3}, {1, 2}, Bottom},
                                   {{3, 1}, {2, 3}, Bottom},
                                   {{1, 1}, {3, 1}, Bottom},
                                   {{1, 4}, {1, 1}, Right},
                                   {{4, 5}, {1, 4}, Bottom},
                                   {{5, 1}, {4, 5}, Bottom},
                                   {{1, 6}, {5, 1}, Bottom},
                                   {{6, 0}, {1, 6}, Bottom}};
    const TableTrain open = Line(ones, &draw);
    // One end shows 1 and the other 0, and 0:1, which fits both, is still to come.
    EXPECT_FALSE(open.IsLocked());
    const std::vector<Bone> hand = {{2, 2}, {0, 1}};
    EXPECT_FALSE(open.CheckForLock(hand));
    ones.push_back({{0, 1}, {6, 0}, Bottom});
    const TableTrain blocked = Line(ones, &draw);
    EXPECT_EQ(All(blocked.GetAcceptableValues()), (std::vector{1}));
    EXPECT_TRUE(blocked.IsLocked());
    EXPECT_TRUE(blocked.CheckForLock({}));
    // 2:2 alone does not fit. 0:1 is left out of the hand since it lies in the line by now.
    EXPECT_TRUE(blocked.CheckForLock(std::span(hand).first(1)));
}

#ifdef PIPWRIGHT_SANITIZED
namespace {
// The hooks are plain functions that capture nothing, so the count has to live outside the test.
int allocations = 0;
}

TEST(TableTrain, answers_without_allocating) {
    LogProvider::Factory().Level = LogLevel::Off;
    TableTrain line = Line({{{5, 5}}, {{5, 3}, {5, 5}, Right}, {{5, 1}, {5, 5}, Left}});
    const std::vector<Bone> hand = {{0, 0}, {6, 6}};
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; },
                                              [](const volatile void*) {});
    allocations = 0;
    int sum = 0;
    for (const auto& position : line.GetBonePossiblePositions({3, 1})) sum += position.tableSum;
    for (const auto& open : line.GetBonesAndFreeValues()) sum += open.values[0];
    sum += line.GetFreeValues()[0] + static_cast<int>(line.GetFreeBonesDescriptions(true).size());
    // Many tiles that fit 5, 3 or 1 are still out, so IsLocked is false and CheckForLock runs as
    // well; neither 0:0 nor 6:6 fits.
    const bool isBlocked = line.IsLocked() || line.CheckForLock(hand);
    const bool hasSpinner = line.HasSpinner();
    // Copied before the checks, which may allocate themselves while the hooks go on counting.
    const int counted = allocations;
    EXPECT_EQ(counted, 0);
    EXPECT_GT(sum, 0);
    EXPECT_TRUE(hasSpinner);
    EXPECT_TRUE(isBlocked);
}
#endif
