/*
 * Checks how a match scores a tile, ends a round, names winners, deals and takes over the state of
 * a server. A move goes through two steps: AddTurn or AddTurnDraw works out the points, the block
 * or domino and the winners, and ProcessTurn then pays the points and takes the tile from the
 * hand. AddTurn counts in fives, AddTurnDraw takes the pips as they are. Most tests build small
 * hands that no real deal would give, so that each number can be worked out by hand.
 */
#include "game/table/MatchData.h"
#include "engine/scene/Random.h"

#include <gtest/gtest.h>
#include <set>
#include <utility>
#include <vector>

namespace {

using Placement = TableBoneDescription;
using Hands = std::vector<std::vector<Bone>>;

constexpr int winPoints = 100;
const GameplayConstants constants;

// A match on the first player's turn. The players are called a, b, c and d.
MatchData Match(const Hands& hands, std::vector<Bone> boneyard = {}) {
    MatchData match;
    for (const std::vector<Bone>& hand : hands) {
        SimplePlayerInfo player;
        // The index is read before the player is added, so it equals the seat, and the id follows
        // from it: seat 2 is c.
        player.index = static_cast<int>(match.players.size());
        player.Id = std::string(1, static_cast<char>('a' + player.index));
        player.SetBones(hand);
        match.players.push_back(std::move(player));
    }
    match.boneyard = std::move(boneyard);
    return match;
}

std::vector<int> Points(const MatchData& match) {
    std::vector<int> points;
    for (const SimplePlayerInfo& player : match.players) points.push_back(player.statisticsPoints);
    return points;
}

// A line that ends in 1 on both sides, with all seven tiles that have a 1 in it once 0-1 is laid too.
const Placement lastOne({0, 1}, {6, 0}, Direction::Bottom);
void LayAllOnes(MatchData& match) {
    // SetRules takes an address, so the value is static and outlives this call.
    static constexpr DominoMatchType draw = DominoMatchType::Draw;
    match.SetRules(&draw);
    for (const Placement& placement :
         {Placement({1, 2}), Placement({2, 3}, {1, 2}, Direction::Bottom),
          Placement({3, 1}, {2, 3}, Direction::Bottom), Placement({1, 1}, {3, 1}, Direction::Bottom),
          Placement({1, 4}, {1, 1}, Direction::Right), Placement({4, 5}, {1, 4}, Direction::Bottom),
          Placement({5, 1}, {4, 5}, Direction::Bottom), Placement({1, 6}, {5, 1}, Direction::Bottom),
          Placement({6, 0}, {1, 6}, Direction::Bottom)}) {
        // The tiles go straight to the table and leave hands and boneyard alone. After lastOne the
        // open ends are 1 and 1, which make 2 and so score nothing in fives: what a blocked round
        // pays is the gain alone.
        match.table.AddBone(placement);
    }
}

}

TEST(MatchData, scores_the_open_ends_in_fives) {
    struct Case {
        Bone first;
        int statisticsPoints, points, timer;
        bool isWon;
    };
    // The first tile counts with both halves: 6-4 makes 10 and scores, 6-3 makes 9 and does not. A
    // sum of 0 divides by five but brings nothing, and the timer stays at 2. From 90 the ten
    // points reach the target of 100, from 89 they stop at 99.
    const Case cases[] = {
        {{6, 4}, 0, 10, 3, false}, {{6, 3}, 0, 0, 2, false},   {{0, 0}, 0, 0, 2, false},
        {{6, 4}, 90, 10, 3, true}, {{6, 4}, 89, 10, 3, false}, {{5, 5}, 90, 10, 3, true},
    };
    for (const auto& [first, statisticsPoints, points, timer, isWon] : cases) {
        // The second player holds a tile that fits the first one, or the round would be blocked.
        // The 1-2 left in the first hand keeps the move from being a domino.
        MatchData match = Match({{first, {1, 2}}, {{first.Top(), 2}}});
        match.players[0].statisticsPoints = statisticsPoints;
        const TurnDescription move = match.AddTurn(first, winPoints, constants);
        EXPECT_EQ(move.pointsAmount, points);
        EXPECT_EQ(move.timer, timer);
        EXPECT_EQ(move.isLastTurn, isWon);
        EXPECT_EQ(match.gameWinnerId, isWon ? "a" : "");
        EXPECT_FALSE(move.isBlock || move.isDomino);
        EXPECT_EQ(move.gainPoints, (std::vector{0, 0}));
        // The winner is known already, but the points are not yet paid.
        EXPECT_EQ(match.players[0].statisticsPoints, statisticsPoints);

        match.ProcessTurn(move);
        EXPECT_EQ(match.players[0].statisticsPoints, statisticsPoints + points);
        EXPECT_EQ(match.players[0].bones, (std::vector<Bone>{{1, 2}}));
    }
}

TEST(MatchData, domino_wins_what_the_others_hold) {
    struct Case {
        Bone held;
        int inFives, asTheyAre;
    };
    // The other holds 5-1 besides, so 6-5 makes 11 + 6 = 17, which goes down to 15, and 6-6 makes
    // 18, which goes up to 20. Draw pays the 17 and 18 unrounded.
    for (const auto& [held, inFives, asTheyAre] :
         {Case{{6, 5}, 15, 17}, Case{{6, 6}, 20, 18}, Case{{0, 0}, 5, 6}}) {
        const Hands hands = {{{1, 2}}, {held, {5, 1}}};
        // The 3-3 in the boneyard adds nothing to the gain: only what is in the hands counts.
        MatchData match = Match(hands, {{3, 3}});
        TurnDescription move = match.AddTurn({{1, 2}}, winPoints, constants);
        EXPECT_TRUE(move.isDomino && move.isLastTurn);
        EXPECT_EQ(move.gainPoints, (std::vector{inFives, 0}));
        EXPECT_EQ(move.timer, 11);
        EXPECT_EQ(match.roundWinnerId, "a");
        match.ProcessTurn(move);
        EXPECT_EQ(Points(match), (std::vector{inFives, 0}));

        match = Match(hands);
        move = match.AddTurnDraw({{1, 2}}, winPoints, constants);
        EXPECT_EQ(move.gainPoints, (std::vector{asTheyAre, 0}));
        EXPECT_EQ(move.timer, 11);
    }
}

TEST(MatchData, blocked_round_goes_to_the_lightest_hands) {
    struct Case {
        Hands hands; // besides the tile that blocks
        std::vector<Bone> boneyard;
        std::vector<int> inFives, asTheyAre;
        int timer;
    };
    // The lightest hand gains what each other hand holds beyond its own. In the last case b has 4
    // against 5 and 12, so 1 + 8 = 9, or 10 in fives. In the fourth a and b have 5 each against 12
    // and 20, and share 7 + 15 = 22. In the first b takes the boneyard's 12 to his 23, which makes
    // 35 against 10.
    const Case cases[] = {
        // The boneyard goes to the one who did not block.
        {{{{6, 4}}, {{6, 5}, {6, 6}}}, {{5, 5}, {2, 0}}, {25, 0}, {25, 0}, 11},
        {{{{6, 6}}, {{2, 0}}}, {}, {0, 10}, {0, 10}, 11},
        {{{{3, 2}}, {{5, 0}}}, {}, {0, 0}, {0, 0}, 11},
        {{{{3, 2}}, {{5, 0}}, {{6, 6}}, {{5, 5}, {6, 4}}}, {}, {10, 10, 0, 0}, {11, 11, 0, 0}, 11},
        {{{{3, 2}}, {{2, 2}}, {{6, 6}}}, {{3, 3}, {4, 4}, {5, 5}, {0, 0}, {2, 0}}, {0, 10, 0}, {0, 9, 0}, 12},
    };
    for (const auto& [hands, boneyard, inFives, asTheyAre, timer] : cases) {
        for (const bool isAllFive : {true, false}) {
            MatchData match = Match(hands, boneyard);
            // The blocking tile comes on top of the hand from the case, so something is left after
            // it and the move is no domino.
            match.players[0].AddBone(lastOne.bone);
            LayAllOnes(match);
            const TurnDescription move = isAllFive ? match.AddTurn(lastOne, winPoints, constants)
                                                   : match.AddTurnDraw(lastOne, winPoints, constants);
            EXPECT_TRUE(move.isBlock && move.isLastTurn && !move.isDomino);
            EXPECT_EQ(move.gainPoints, isAllFive ? inFives : asTheyAre);
            EXPECT_EQ(move.timer, timer);
            // The round is credited to the one who laid the blocking tile, even in the second
            // case, where b gets the points.
            EXPECT_EQ(match.roundWinnerId, "a");

            match.ProcessTurn(move);
            EXPECT_EQ(Points(match), move.gainPoints);
            // Only with two seats does the boneyard move into a hand. With three the five tiles
            // stay out of it.
            EXPECT_EQ(match.players[1].BonesNumber(),
                      hands[1].size() + (hands.size() == 2 ? boneyard.size() : 0));
        }
    }
}

TEST(MatchData, a_tile_left_to_draw_keeps_the_round_open) {
    for (const bool isInBoneyard : {true, false}) {
        // The 6-3 is the one tile that fits 6-4, and it lies either in the boneyard or in the
        // other hand. The 0-0 and the 1-1 fit nowhere, so without it the round would be blocked.
        const std::vector<Bone> playable = {{6, 3}};
        MatchData match = Match({{{6, 4}, {0, 0}}, isInBoneyard ? std::vector<Bone>{{1, 1}} : playable},
                                isInBoneyard ? playable : std::vector<Bone>{});
        const TurnDescription move = match.AddTurnDraw({{6, 4}}, winPoints, constants);
        EXPECT_FALSE(move.isBlock || move.isLastTurn);
    }
}

TEST(MatchData, the_match_is_won_by_all_that_a_last_move_brings) {
    struct Case {
        std::vector<int> before;
        std::string winner;
    };
    // a lays 6-4 for 10 points, and gains 20 for what the others hold.
    for (const auto& [before, winner] :
         {Case{{69, 0}, ""}, Case{{70, 0}, "a"}, Case{{80, 0}, "a"}, Case{{0, 99}, ""}}) {
        MatchData match = Match({{{6, 4}}, {{6, 6}, {4, 4}}});
        for (std::size_t seat = 0; seat < 2; ++seat) match.players[seat].statisticsPoints = before[seat];
        match.ProcessTurn(match.AddTurn({{6, 4}}, winPoints, constants));
        EXPECT_EQ(match.gameWinnerId, winner);
    }

    // Two who reach the target at once: the first seat has it.
    MatchData match = Match({{{6, 6}, lastOne.bone}, {{0, 0}}, {{0, 0}}});
    // Both hold 0-0, the lightest hand, and share the 12 pips of the 6-6 that a keeps, which takes
    // them from 98 past 100 in the same move.
    match.players[1].statisticsPoints = match.players[2].statisticsPoints = 98;
    LayAllOnes(match);
    match.AddTurn(lastOne, winPoints, constants);
    EXPECT_EQ(match.gameWinnerId, "b");
}

TEST(MatchData, counts_what_each_round_brings_with_its_bonus) {
    MatchData match = Match({{}, {}});
    match.BeginRound(true);
    match.players[0].Score(15);
    match.players[0].Score(10); // which he has won between the rounds
    match.players[1].Score(5);
    EXPECT_EQ(match.players[0].roundPoints, 25);
    // False goes on with the match: the round's points start again at 0 and the totals stay, so b
    // has 5 + 20 = 25. True starts a new match, with round 1 and empty totals.
    match.BeginRound(false);
    match.players[1].Score(20);
    EXPECT_EQ(match.roundNumber, 2);
    EXPECT_EQ(Points(match), std::vector({25, 25}));
    EXPECT_EQ(match.players[0].roundPoints, 0);
    EXPECT_EQ(match.players[1].roundPoints, 20);
    match.BeginRound(true);
    EXPECT_EQ(match.roundNumber, 1);
    EXPECT_EQ(Points(match), std::vector({0, 0}));
}

TEST(MatchData, deals_the_whole_set) {
    struct Case {
        DominoMatchType game;
        int seats;
        std::size_t handSize, boneyard;
    };
    // Hands and boneyard always add up to 28, as in 3 * 7 + 7 or 4 * 5 + 8. Four players get seven
    // tiles each in AllFive, which leaves no boneyard, but five in Draw.
    for (const auto& [game, seats, handSize, boneyard] :
         {Case{DominoMatchType::AllFive, 2, 7, 14}, Case{DominoMatchType::AllFive, 4, 7, 0},
          Case{DominoMatchType::Draw, 2, 7, 14}, Case{DominoMatchType::Draw, 3, 7, 7},
          Case{DominoMatchType::Draw, 4, 5, 8}}) {
        MatchData match = Match(Hands(static_cast<std::size_t>(seats)));
        match.SetRules(&game);
        match.GenerateRandomBonesForPlayers(constants);
        std::set<std::pair<int, int>> seen;
        for (const Bone& bone : match.boneyard) seen.insert({bone.Top(), bone.Bottom()});
        for (const SimplePlayerInfo& player : match.players) {
            EXPECT_EQ(player.BonesNumber(), handSize);
            for (const Bone& bone : player.bones) seen.insert({bone.Top(), bone.Bottom()});
        }
        EXPECT_EQ(match.boneyard.size(), boneyard);
        // The sizes add up to the whole set, so a tile dealt twice would leave fewer different
        // ones here.
        EXPECT_EQ(seen.size(), Bone::setSize);

        // Everybody holds tiles by now, and dealing again must not fill the boneyard with tiles
        // that are in their hands.
        match.boneyard.clear();
        match.GenerateRandomBonesForPlayers(constants);
        EXPECT_TRUE(match.boneyard.empty());
    }
}

TEST(MatchData, never_deals_a_tile_that_somebody_holds) {
    // The deal is random, so several are tried. A fixed seed makes each of them repeatable.
    for (std::uint64_t seed = 0; seed < 20; ++seed) {
        Random::Seed(seed);
        MatchData match = Match({{{5, 3}, {6, 6}}, {}});
        match.GenerateRandomBonesForPlayers(constants);
        // A hand that already holds something is not filled up: two tiles stay two. The empty hand
        // gets seven, which leaves 28 - 2 - 7 = 19 for the boneyard.
        EXPECT_EQ(match.players[0].BonesNumber(), 2);
        for (const std::vector<Bone>& bones : {match.players[1].bones, match.boneyard}) {
            for (const Bone& bone : bones) EXPECT_FALSE(bone.IsBone(3, 5) || bone.IsBone(6, 6));
        }
        EXPECT_EQ(match.boneyard.size(), 19);
    }
}

TEST(MatchData, knows_who_sits_where) {
    MatchData match = Match({{}, {}, {}, {}});
    match.SetMyPlayerIndex("c");
    // An unknown id leaves the index as it was, so c is still found.
    match.SetMyPlayerIndex("nobody");
    EXPECT_EQ(match.MyPlayerInfo().Id, "c");
    match.currentPlayerIndex = 3;
    match.SetNextPlayerIndex();
    EXPECT_EQ(match.currentPlayerIndex, 0);
    // A seat that does not exist must throw and not read past the players.
    match.currentPlayerIndex = 7;
    EXPECT_THROW(match.CurrentPlayerInfo(), std::out_of_range);

    // The difficulty alone does not make a match one against bots. It is told only once a player
    // is a robot.
    match.BotDifficulty = "guru";
    EXPECT_EQ(match.BotType(), "none");
    match.players[1].isRobot = true;
    EXPECT_EQ(match.RealPlayerCount(), 3);
    EXPECT_EQ(match.BotType(), "guru");
}

TEST(MatchData, takes_over_what_the_server_tells) {
    static constexpr DominoMatchType draw = DominoMatchType::Draw;
    MatchData match = Match({{}, {}});
    match.SetRules(&draw);
    MatchDescriptionServer description;
    description.players = Match({{{1, 2}}, {{3, 4}}}).players;
    for (const Placement& placement : {Placement({5, 5}), Placement({5, 3}, {5, 5}, Direction::Right),
                                       Placement({5, 1}, {5, 5}, Direction::Left)}) {
        description.table.AddBone(placement);
    }
    match.SetValues(description);
    EXPECT_EQ(match.players[1].bones, (std::vector<Bone>{{3, 4}}));
    // The open ends are 3 and 1. In AllFive the free sides of the 5-5 would add a third value, 5,
    // so the rules set before must survive taking over the table.
    EXPECT_EQ(match.table.GetAcceptableValues().size(), 2); // a spinner of Draw has no more sides

    // The first move makes b the winner of the match and names none for the round. The second is a
    // block by seat 0, which gives the round to a and leaves the match with b.
    TurnDescription move(1, {{6, 4}}, 0, true, false, false, 2);
    match.UpdateGameState(move);
    EXPECT_EQ(match.gameWinnerId, "b");
    EXPECT_EQ(match.roundWinnerId, "");
    move.isBlock = true;
    move.index = 0;
    // The list is shorter than the number of players, and the missing seat is filled with 0.
    move.gainPoints = {5};
    match.UpdateGameState(move);
    EXPECT_EQ(match.currentMove->gainPoints, (std::vector{5, 0}));
    EXPECT_EQ(match.gameWinnerId, "b");
    EXPECT_EQ(match.roundWinnerId, "a");
    EXPECT_EQ(match.currentPlayerIndex, 0);

    match.Reset();
    EXPECT_TRUE(match.players.empty() && match.IsFirstMove() && !match.currentMove);
}
