/*
 * Checks the bot from the bottom up: how it sees the open ends, lays a tile in its mind, counts
 * the ways on, chooses among them and plays whole rounds. FieldData is its short view of the
 * table, a list of open ends. StartDeepSearch makes MoveCounts from it and the hands, and
 * DecisionMaker picks one of such counts. NewBotAdapter takes a whole match and gives no place
 * when it lays nothing; then DrawOrPass has to end the turn.
 */
#include "game/shelf/bots/graph/NewBotAdapter.h"
#include "engine/scene/Random.h"
#include "game/bots/AiController.h"
#include "game/shelf/bots/graph/DecisionMaker.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <array>
#include <gtest/gtest.h>
#include <string>

namespace {

using enum Direction;
using Line = std::vector<TableBoneDescription>;

constexpr int winPoints = 100;

MatchData Match(const Line& line, const std::vector<std::vector<Bone>>& hands, int mover = 1) {
    MatchData match;
    for (const TableBoneDescription& tile : line) match.table.AddBone(tile);
    for (const std::vector<Bone>& hand : hands) match.players.emplace_back().SetBones(hand);
    match.currentPlayerIndex = mover;
    return match;
}

// The open ends as in "66* 3", with a star at the spinner.
std::string Ends(const FieldData& field) {
    std::string text;
    for (std::size_t i = 0; i < field.Dominoes.size(); ++i) {
        const std::string value = std::to_string(field.Dominoes[i].Value);
        if (i > 0) text += ' ';
        // A double is written twice because it also counts twice: 5-5 alone gives 10 points.
        text += field.Dominoes[i].IsDouble ? value + value : value;
        if (static_cast<int>(i) == field.SpinnerIndex) text += '*';
    }
    return text;
}

// As all bots do. Tells how the turn ends.
Move DrawOrPass(MatchData& match, Difficulty difficulty) {
    AiController controller = AiController::CreateDefault();
    controller.SetSettings(Settings::GetSettingByDifficulty(difficulty));
    controller.SetDescription(match);
    return controller.GetTurn().value().moves.back();
}

}

TEST(NewBotAdapter, sees_the_open_ends_of_the_line) {
    const TableBoneDescription root({6, 6}), right({3, 6}, {6, 6}, Right), left({4, 6}, {6, 6}, Left),
        top({1, 6}, {6, 6}, Top), bottom({2, 6}, {6, 6}, Bottom), farDouble({3, 3}, {3, 6}, Top);
    struct Case {
        Line line;
        std::string_view ends;
        int points;
    };
    // Points are the sum of the open ends if 5 divides it, else 0: 6 and 4 give 10, 6 and 3 give
    // none. A spinner with two neighbours stays in the list, as more can be laid there, but no
    // longer counts: 4 + 1 is 5. With four neighbours it leaves the list.
    const Case cases[] = {
        {{}, "", 0},
        {{{{6, 3}}}, "6 3", 0},
        {{{{6, 3}}, {{3, 4}, {6, 3}, Bottom}}, "6 4", 10},
        {{{{5, 5}}}, "55*", 10},
        {{root, right, left}, "66* 3 4", 0},
        {{root, left, top}, "66* 4 1", 5},
        {{root, right, farDouble, left, top, bottom}, "33 4 1 2", 0},
    };
    for (const Case& each : cases) {
        const FieldData field = FieldData::GetTableTrain(Match(each.line, {{}, {}}));
        EXPECT_EQ(Ends(field), each.ends);
        EXPECT_EQ(field.GetPoints(), each.points) << each.ends;
    }
}

TEST(NewBotAdapter, lays_tiles_in_its_mind_as_on_the_table) {
    FieldData field = FieldData::GetFirstMove({5, 3});
    // Each call lays on the field that the one before has left, so the checks can't change their
    // order. The number is a place in the list of ends, not a side of the table.
    const auto lay = [&](const Bone& bone, std::size_t end) {
        field = field.GetNewFieldData(bone, end);
        return Ends(field);
    };
    EXPECT_EQ(lay({5, 5}, 0), "55* 3");
    // The spinner stays and the new end comes right behind it, which moves the 3 from place 1 to
    // 2.
    EXPECT_EQ(lay({5, 2}, 0), "55* 2 3");
    EXPECT_EQ(field.GetPoints(), 5);
    EXPECT_EQ(lay({3, 3}, 2), "55* 2 33");
    EXPECT_EQ(lay({5, 1}, 0), "55* 1 2 33");
    // This is the fourth neighbour of the spinner, so the 4 takes its place.
    EXPECT_EQ(lay({5, 4}, 0), "4 1 2 33");
    EXPECT_EQ(lay({4, 4}, 0), "44 1 2 33");
}

TEST(NewBotAdapter, counts_how_each_way_on_from_a_move_ends) {
    struct Case {
        std::string_view what;
        std::array<int, 2> ends;
        std::vector<Bone> others, own;
        int winScore, ways, pips, lead, wins;
    };
    // An emptied hand is paid with the pips left in the other one, rounded: 4-3 and 6-0 are 13 and
    // count as 15, while 13 left in its own hand count as -10. On equal ends a tile makes one way,
    // not two. With 5 points to win, a way ends at the move that scores them.
    const Case cases[] = {
        {"its last tile", {5, 3}, {{4, 3}, {6, 0}}, {{5, 0}}, winPoints, 1, 15, 0, 0},
        {"its last tile on equal ends", {5, 5}, {{4, 3}, {6, 6}}, {{5, 0}}, winPoints, 1, 20, 5, 0},
        {"the other's last tile", {5, 3}, {{4, 3}}, {{5, 0}, {6, 6}, {1, 0}}, winPoints, 1, -10, 0, 0},
        {"two answers", {5, 3}, {{3, 2}, {6, 3}, {6, 6}}, {{5, 0}, {4, 4}}, winPoints, 2, 0, 0, 0},
        {"it wins", {5, 5}, {{5, 3}, {6, 6}}, {{5, 0}, {1, 1}}, 5, 1, 0, 5, 1},
        {"the other wins", {5, 3}, {{5, 1}, {6, 6}}, {{4, 3}, {1, 1}}, 5, 1, 0, -5, -1},
    };
    for (const Case& each : cases) {
        FieldData field;
        for (const int value : each.ends) field.Dominoes.Add({value, false});
        const std::vector<MoveCount> moves =
            Bot(2, each.winScore).StartDeepSearch(field, {TilesOf(each.others), TilesOf(each.own)}, 1);
        ASSERT_EQ(moves.size(), 1u) << each.what;
        EXPECT_EQ(moves[0].TotalMoves, each.ways) << each.what;
        EXPECT_EQ(moves[0].HandsDifference, each.pips) << each.what;
        EXPECT_EQ(moves[0].TotalDifference, each.lead) << each.what;
        EXPECT_EQ(moves[0].WinCounter, each.wins) << each.what;
    }
}

TEST(NewBotAdapter, chooses_by_its_strength_and_by_the_state_of_the_match) {
    const auto move = [](const Bone& bone, int lead, int wins = 0) {
        return MoveCount{bone, {bone.Top(), false}, 0, 2, lead * 2, wins};
    };
    FieldData opening, middle = FieldData::GetFirstMove({6, 5}), late = middle;
    // With 100 points to win, 69 and 70 lie on the two sides of a border: from 70 on, wins and
    // defeats go before the lead.
    middle.Score = {69, 0};
    late.Score = {70, 0};
    struct Case {
        std::string_view what;
        Difficulty difficulty;
        FieldData field;
        std::vector<MoveCount> moves;
        Bone chosen;
    };
    // Of equal leads 6-4 is taken with its 10 pips against 8, and the double 1-1 with a lead of 4
    // goes before 5-3 with 5.
    const Case cases[] = {
        {"the worst", Difficulty::Easy, middle, {move({5, 3}, 4), move({6, 4}, -3), move({6, 1}, 0)}, {6, 4}},
        {"the heavier of equals", Difficulty::Guru, middle, {move({5, 3}, 4), move({6, 4}, 4)}, {6, 4}},
        {"a double", Difficulty::Guru, middle, {move({5, 3}, 5), move({1, 1}, 4)}, {1, 1}},
        {"one that scores first", Difficulty::Guru, opening, {move({3, 2}, 9), move({4, 1}, 0)}, {4, 1}},
        {"no care yet", Difficulty::Guru, middle, {move({5, 3}, 9, -2), move({6, 4}, 4, 2)}, {5, 3}},
        {"a sure win",
         Difficulty::Guru,
         late,
         {move({5, 3}, 9, -2), move({6, 1}, 5), move({6, 4}, 4, 2)},
         {6, 4}},
        {"no sure defeat", Difficulty::Guru, late, {move({5, 3}, 9, -2), move({6, 1}, 1, 1)}, {6, 1}},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(DecisionMaker(each.difficulty, winPoints).ChooseBestMove(each.moves, each.field).bone,
                  each.chosen)
            << each.what;
    }
}

TEST(NewBotAdapter, plays_whole_rounds_by_the_rules) {
    Random::Seed(7);
    for (int round = 0; round < 20; ++round) {
        std::vector<Bone> set;
        for (int high = 0; high <= Bone::highestHalf; ++high) {
            for (int low = 0; low <= high; ++low) set.emplace_back(low, high);
        }
        Random::Shuffle(set);
        const std::size_t seats = round % 2 ? 4 : 2;
        MatchData match = Match({}, std::vector<std::vector<Bone>>(seats), 0);
        match.isNew = round % 3 == 0;
        // Hands are cut from the end of the shuffled set, so no tile is dealt twice and what
        // remains is the boneyard.
        for (SimplePlayerInfo& player : match.players) {
            player.SetBones({set.end() - 5, set.end()});
            set.resize(set.size() - 5);
        }
        match.boneyard = set;
        const auto difficulty = static_cast<Difficulty>(round % 3);
        const NewBotAdapter bot(difficulty, winPoints);
        // Counts the passes in a row: a tile laid sets it back to 0, and the round is blocked once
        // all seats have passed.
        for (std::size_t passes = 0; passes < seats;) {
            const std::optional<TableBoneDescription> place = bot.ChooseMove(match);
            const Move last = place ? Move{Move::Type::Bone, *place} : DrawOrPass(match, difficulty);
            SimplePlayerInfo& player = match.CurrentPlayerInfo();
            if (last.type == Move::Type::Pass) {
                ++passes;
            } else {
                passes = 0;
                // A tile just drawn has to be in the hand by now, which is why DrawOrPass gets the
                // match itself and not a copy.
                ASSERT_TRUE(std::ranges::count(player.bones, last.boneDescription.bone));
                player.RemoveBone(last.boneDescription.bone);
                match.table.AddBone(last.boneDescription);
                match.table.RestructureTrain();
                ASSERT_EQ(match.table.FindFault(), "");
            }
            if (player.bones.empty()) break;
            match.currentPlayerIndex = (match.currentPlayerIndex + 1) % static_cast<int>(seats);
        }
        // A hand can't be emptied with fewer than five tiles, so this tells of rounds that were
        // blocked too early.
        EXPECT_GT(match.table.Train().size(), 4u);
    }
}
