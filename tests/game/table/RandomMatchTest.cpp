/*
 * Plays random matches to their end and compares the game's table with a second, much simpler
 * account of it. Arms follows the same moves but keeps only the open ends and the spinner, so its
 * sum and its playable values are found without the game's own code for the line. PlayChecked
 * takes one round through both and also checks the points, the reason for the end and that no tile
 * is lost or doubled. The test repeats rounds until somebody wins, for several seeds and kinds of
 * game.
 */
#include "tests/game/table/RandomMatch.h"

#include "engine/scene/EnumNames.h"
#include "game/basics/LogProvider.h"
#include "tests/game/table/SetMatch.h"

#include <gtest/gtest.h>
#include <map>
#include <numeric>
#include <set>

namespace {

// The table as players tell it: arms that end in a tile, and a spinner in the middle of them.
class Arms {
public:
    explicit Arms(bool isAllFive) : isAllFive(isAllFive) {}

    void Lay(const TableBoneDescription& description) {
        const Bone& bone = description.bone;
        // Both conditions are needed: a double laid first becomes the spinner and leaves the list
        // of ends empty.
        if (ends.empty() && !spinner) {
            if (bone.IsDouble()) {
                spinner = bone;
            } else {
                ends = {{bone, bone.Top()}, {bone, bone.Bottom()}};
            }
            return;
        }
        if (spinner && description.parent == *spinner) {
            // A tile on the spinner opens a new arm and replaces no end. With 5-3 on 5-5 the new
            // end is 8 - 5 = 3.
            ++armsOfSpinner;
            ends.push_back({bone, Other(bone, spinner->Top())});
            return;
        }
        // The value on the side of the parent that is built on. Both ends of a first tile name the
        // same tile, so only this value tells them apart.
        const int joint = description.parentDirection == Direction::Bottom ? description.parent.Bottom()
                                                                           : description.parent.Top();
        const auto end = std::find_if(ends.begin(), ends.end(), [&](const End& other) {
            return other.bone == description.parent && other.value == joint;
        });
        ASSERT_NE(end, ends.end()) << description.ToString();
        if (!spinner && bone.IsDouble()) {
            spinner = bone;
            // The first double inside the line has one arm already, the one it was laid on. That
            // end is closed, since the double now counts as spinner: 6-4 and then 4-4 leave the
            // end 6 and make 6 + 8 = 14.
            armsOfSpinner = 1;
            ends.erase(end);
        } else {
            *end = {bone, Other(bone, joint)};
        }
    }

    int Sum() const {
        // The spinner counts with both halves until it has two arms, and then not at all. After
        // 5-5 and 5-3 the sum is 10 + 3 = 13. Any other double at an end also counts twice.
        int sum = spinner && armsOfSpinner < 2 ? spinner->GetSumValue() : 0;
        for (const End& end : ends) sum += end.bone.IsDouble() ? end.bone.GetSumValue() : end.value;
        return sum;
    }
    std::set<int> Values() const {
        std::set<int> values;
        for (const End& end : ends) values.insert(end.value);
        // In AllFive the spinner takes four arms, otherwise two. So its value can stay playable
        // after it has stopped counting in the sum.
        if (spinner && armsOfSpinner < (isAllFive ? 4 : 2)) values.insert(spinner->Top());
        return values;
    }

private:
    // The tile is kept with its open value, because it is needed to find the parent of the next
    // one and to know a double.
    struct End {
        Bone bone;
        int value;
    };
    // What is left of the pips on the other half. For a double it is the same value again.
    static int Other(const Bone& bone, int value) { return bone.GetSumValue() - value; }

    bool isAllFive;
    std::vector<End> ends;
    std::optional<Bone> spinner;
    int armsOfSpinner = 0;
};

std::set<int> Set(const TableTrain::Values& values) {
    return {values.begin(), values.end()};
}

// Each tile of the set once, but for those that Block leaves out.
void ExpectWholeSet(const RandomMatch& match) {
    std::map<std::pair<int, int>, int> seen;
    // Sorting the halves makes 3-5 and 5-3 one tile. std::minmax returns references, and the key
    // is copied from them before the statement ends.
    const auto see = [&](const Bone& bone) { ++seen[std::minmax(bone.Top(), bone.Bottom())]; };
    for (const SimplePlayerInfo& player : match.data.players) {
        for (const Bone& bone : player.bones) see(bone);
    }
    for (const Bone& bone : match.data.boneyard) see(bone);
    for (const TableBoneDescription& placed : match.data.table.Train()) see(placed.bone);
    // This matters in Block alone, where four players get five tiles and two get seven: 28 - 4 * 5
    // = 8, or 28 - 2 * 7 = 14. The sum of hands, boneyard and table then stays at 20 or 14 for the
    // whole round.
    const int leftOut =
        28 - static_cast<int>(match.data.players.size()) * (match.data.players.size() == 4 ? 5 : 7);
    EXPECT_EQ(seen.size(), match.rules == DominoMatchType::Block ? 28 - leftOut : 28);
    for (const auto& [tile, times] : seen) EXPECT_EQ(times, 1) << tile.first << "-" << tile.second;
}

// The boneyard counts as well, because a player without a fitting tile draws from it. The tile
// just laid is left out wherever it is found.
bool CanAnybodyPlay(const MatchData& data, const Bone& laid) {
    const std::set<int> values = Set(data.table.GetAcceptableValues());
    const auto isPlayable = [&](const Bone& bone) {
        return bone != laid && (values.contains(bone.Top()) || values.contains(bone.Bottom()));
    };
    return std::any_of(data.boneyard.begin(), data.boneyard.end(), isPlayable) ||
           std::any_of(data.players.begin(), data.players.end(), [&](const SimplePlayerInfo& player) {
               return std::any_of(player.bones.begin(), player.bones.end(), isPlayable);
           });
}

struct Game {
    DominoMatchType rules;
    int seats;
    bool isNetworkGame;
};

std::string NameOf(const testing::TestParamInfo<Game>& test) {
    const auto& [rules, seats, isNetworkGame] = test.param;
    // Test names have to be unique, and two players of AllFive appear twice in the list, so the
    // server is part of the name.
    return fmt::format("{}_of_{}{}", EnumNames<DominoMatchType>::Of(rules), seats,
                       isNetworkGame ? "_on_a_server" : "");
}

class RandomMatchTest : public testing::TestWithParam<Game> {};

// Plays a round and holds each move against the arms.
void PlayChecked(RandomMatch& match) {
    MatchData& data = match.data;
    Arms arms(match.rules == DominoMatchType::AllFive);
    match.StartRound();
    ExpectWholeSet(match);
    for (int turns = 0; turns < 200; ++turns, data.SetNextPlayerIndex()) {
        const auto place = match.Choose();
        if (!place) continue;
        int foretold = 0;
        // The sum is foretold before the tile is laid, as afterwards there would be nothing
        // independent to hold the result against.
        data.table.SimulateBone(*place, [&](const TableTrain& line) { foretold = line.GetTableSum(); });
        arms.Lay(*place);
        // Points and hand are read before Lay, which changes both.
        const int pointsBefore = data.CurrentPlayerInfo().statisticsPoints;
        const bool isLast = data.CurrentPlayerInfo().BonesNumber() == 1;

        const TurnDescription move = match.Lay(*place);
        ASSERT_EQ(data.table.GetTableSum(), foretold);
        ASSERT_EQ(arms.Sum(), foretold);
        ASSERT_EQ(Set(data.table.GetAcceptableValues()), arms.Values());
        ASSERT_EQ(data.table.FindFault(), "");
        ASSERT_EQ(move.pointsAmount,
                  match.rules == DominoMatchType::AllFive && foretold % 5 == 0 ? foretold : 0);

        // In AllFive reaching the target with the points of the move itself comes first: such a
        // move is not called a domino, even if it empties the hand.
        const bool isWon = match.rules == DominoMatchType::AllFive &&
                           pointsBefore + move.pointsAmount >= RandomMatch::winPoints;
        ASSERT_EQ(move.isDomino, !isWon && isLast);
        if (move.isLastTurn) {
            ASSERT_TRUE(isWon || isLast || move.isBlock);
            // A block is right only if no hand and no boneyard tile fits. The check after a move
            // that is not the last is the reverse, so a block that was overlooked is found too.
            if (move.isBlock) ASSERT_FALSE(CanAnybodyPlay(data, place->bone));
            // Leaving here skips the loop's step to the next player, and the next round starts
            // from the seat that is current now.
            return;
        }
        ASSERT_TRUE(CanAnybodyPlay(data, place->bone));
        ExpectWholeSet(match);
    }
    FAIL() << "the round does not end";
}

}

TEST_P(RandomMatchTest, holds_the_rules_to_its_end) {
    LogProvider::Factory().Level = LogLevel::Off;
    const auto [rules, seats, isNetworkGame] = GetParam();
    for (std::uint64_t seed = 1; seed <= 30; ++seed) {
        SCOPED_TRACE(seed);
        // The seed is set before the match draws anything, so a failing seed from the trace gives
        // the same match again.
        Random::Seed(seed);
        RandomMatch match(rules, seats);
        Set(match.data.IsNetworkGame, isNetworkGame);
        for (int rounds = 0; match.data.gameWinnerId.empty(); ++rounds) {
            ASSERT_LT(rounds, 100) << "the match does not end";
            PlayChecked(match);
            // A failed ASSERT only leaves the function it stands in, so the test has to stop by
            // itself.
            if (HasFailure()) return;
        }
        const auto winner = std::find_if(
            match.data.players.begin(), match.data.players.end(),
            [&](const SimplePlayerInfo& player) { return player.Id == match.data.gameWinnerId; });
        // In Draw and Block a move brings no points, so the target can be reached only by what the
        // last moves of the rounds gain.
        ASSERT_GE(winner->statisticsPoints, RandomMatch::winPoints);
    }
}

// Seven kinds of game with thirty seeds each make 210 matches.
constexpr Game games[] = {
    {DominoMatchType::AllFive, 2, false}, {DominoMatchType::AllFive, 2, true},
    {DominoMatchType::AllFive, 4, true},  {DominoMatchType::Draw, 2, false},
    {DominoMatchType::Draw, 4, false},    {DominoMatchType::Block, 2, false},
    {DominoMatchType::Block, 4, false},
};
INSTANTIATE_TEST_SUITE_P(Games, RandomMatchTest, testing::ValuesIn(games), &NameOf);
