/*
 * Sets up single positions of a game for two, asks the bot for its turn and compares that turn,
 * written as text, with the expected one. Each case fills its own MatchData before the bot is
 * given it. The table is compared afterwards as well, because thinking about a turn must not
 * change the match.
 */
#include "game/bots/AiController.h"
#include "game/table/MatchData.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <string>
#include <string_view>

namespace {

using Line = std::vector<TableBoneDescription>;

// "draw 3-3, lay 6-4"
std::string TextOf(const Turn& turn) {
    // Indexed by the number of the move's type, so the order has to follow that of the enum.
    constexpr std::string_view deeds[] = {"pass", "draw", "lay"};
    std::string text;
    for (const Move& move : turn.moves) {
        if (!text.empty()) text += ", ";
        text += deeds[static_cast<std::size_t>(move.type)];
        const Bone& bone = move.boneDescription.bone;
        // A pass has no valid bone and stays a single word. The greater half comes first and the
        // other is the sum less it: 0-1 has the maximum 1 and the sum 1, so it reads 1-0.
        if (bone.IsValid())
            text += fmt::format(" {}-{}", bone.GetMaxValue(), bone.GetSumValue() - bone.GetMaxValue());
    }
    return text;
}

// Both ends lead to ones, and only 0-1 is not on the table.
const Line allOnesButOne = {
    {{1, 2}},
    {{2, 3}, {1, 2}, Direction::Bottom},
    {{3, 1}, {2, 3}, Direction::Bottom},
    {{1, 1}, {3, 1}, Direction::Bottom},
    {{1, 4}, {1, 1}, Direction::Right},
    {{4, 5}, {1, 4}, Direction::Bottom},
    {{5, 1}, {4, 5}, Direction::Bottom},
    {{1, 6}, {5, 1}, Direction::Bottom},
    {{6, 0}, {1, 6}, Direction::Bottom},
};

}

// One that overlooks nothing.
TEST(AiController, chooses_what_a_good_player_would) {
    struct Case {
        std::string_view why;
        Line line;
        // A boneyard holds one tile at most here, so what is drawn is certain.
        std::vector<Bone> hand, boneyard;
        std::string_view turn;
        bool isNew = false;
        int points = 0; // more than the opponent has
    };
    // Of 6-2 and 5-3, both worth 8, the bot lays 5-3, as the rest then still has 1, 2, 3, 5 and 6
    // instead of only 1, 3 and 5. On 5-6, 5-4 leaves the ends 6 and 4, together 10, while 6-0
    // leaves 5. In the block the ends are 1 and 0: 4-0 would make 5, but 1-0 leaves a one at both
    // ends with all seven ones laid.
    const Case cases[] = {
        {"a match begins with the highest double", {}, {{6, 4}, {1, 1}, {3, 3}}, {}, "lay 3-3", true},
        {"without one it is free", {}, {{6, 4}, {2, 3}}, {}, "lay 6-4", true},
        {"a later round begins with the best score", {}, {{2, 3}, {6, 4}, {6, 6}}, {}, "lay 6-4"},
        {"who leads gets rid of much", {}, {{0, 1}, {6, 6}, {5, 4}}, {}, "lay 6-6", false, 5},
        {"and keeps his choice", {}, {{6, 2}, {5, 3}, {5, 1}, {3, 1}}, {}, "lay 5-3", false, 5},
        {"who is behind waits with it", {}, {{6, 6}, {0, 1}, {5, 4}}, {}, "lay 1-0", false, -5},
        {"the best score", {{{5, 6}}}, {{6, 0}, {5, 4}, {5, 1}}, {}, "lay 5-4"},
        {"or the least for the next player", {{{6, 6}}}, {{6, 5}, {6, 1}, {6, 2}}, {}, "lay 6-1"},
        {"a block is worth more than a score", allOnesButOne, {{0, 4}, {0, 1}}, {}, "lay 1-0"},
        {"draws what fits", {{{6, 6}}}, {{1, 2}}, {{4, 6}}, "draw 6-4, lay 6-4"},
        {"draws in vain", {{{6, 6}}}, {{1, 2}}, {{3, 3}}, "draw 3-3, pass"},
        {"cannot draw", {{{6, 6}}}, {{1, 2}}, {}, "pass"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.why);
        static constexpr DominoMatchType game = DominoMatchType::Draw;
        MatchData match;
        match.SetRules(&game);
        match.isNew = each.isNew;
        match.players.resize(2);
        match.players[0].SetBones(each.hand);
        // Only the difference matters to a case; the 50 keeps the points above zero when it is -5.
        match.players[0].statisticsPoints = 50 + each.points;
        match.players[1].statisticsPoints = 50;
        match.boneyard = each.boneyard;
        // Each tile after the first names the one it joins, so they are added in this order.
        for (const TableBoneDescription& tile : each.line) match.table.AddBone(tile);

        AiController bot = AiController::CreateDefault();
        bot.SetSettings(Settings::GetSettingByDifficulty(Difficulty::Guru));
        bot.SetDescription(match);
        const std::optional<Turn> turn = bot.GetTurn();
        ASSERT_TRUE(turn);
        EXPECT_EQ(TextOf(*turn), each.turn);
        EXPECT_EQ(match.table.Train(), each.line);
    }
}
