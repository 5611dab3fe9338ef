/*
 * Checks the plain records of a table: a tile, its place in the line, a hand of tiles, and the
 * messages that carry them as JSON. The first tests settle orientation, order and points on
 * records built in code. The message tests then compare the written text letter by letter and read
 * text back in. Reading and judging are two steps there: Json::Read accepts impossible values, and
 * FindFault names what is wrong or returns an empty text.
 */
#include "engine/text/Json.h"
#include "game/table/MatchDescriptionServer.h"
#include "game/table/SimplePlayerInfo.h"
#include "game/table/TurnDescription.h"
#include "tests/LogLines.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {

using Placement = TableBoneDescription;

SimplePlayerInfo Holding(std::vector<Bone> bones) {
    SimplePlayerInfo player;
    player.SetBones(std::move(bones));
    return player;
}

}

TEST(Bone, is_one_tile_in_two_orientations) {
    const Bone bone(3, 5);
    EXPECT_FALSE(bone.IsEqual({5, 3}));
    EXPECT_TRUE(bone.IsBone(5, 3));
    EXPECT_TRUE(bone.HasCommon(5, -1));
    EXPECT_FALSE(bone.HasCommon(4, -1));
    EXPECT_EQ(bone.ToString(), "[3:5]");

    // The empty tile has two equal halves, so IsDouble holds for it too; whoever wants a real
    // double must also ask IsValid.
    EXPECT_FALSE(Bone().IsValid());
    EXPECT_TRUE(Bone().IsDouble());
}

TEST(Bone, sorts_by_its_higher_half_then_by_its_sum) {
    // The higher half decides before the sum: 0:6 adds up to 6 and 2:5 to 7, yet 0:6 comes last
    // because 6 beats 5. Among the tiles with a 5, the sums 5, 6 and 7 give the order.
    std::vector<Bone> hand = {{0, 6}, {2, 5}, {}, {1, 5}, {5, 0}};
    std::sort(hand.begin(), hand.end(),
              [](const Bone& x, const Bone& y) { return Bone::CompareBones(x, y) < 0; });
    EXPECT_EQ(hand, (std::vector<Bone>{{}, {5, 0}, {1, 5}, {2, 5}, {0, 6}}));
}

TEST(Placement, exists_only_where_the_halves_match) {
    struct Case {
        Bone bone, parent;
        Direction side;
        bool fits;
    };
    // The first half of a plain tile lies at its Top and the second at its Bottom, so 4:2 fits 6:4
    // where the 4 is and not where the 6 is. A double also takes a tile at its Left.
    const Case cases[] = {
        {{4, 2}, {6, 4}, Direction::Bottom, true}, {{4, 2}, {6, 4}, Direction::Top, false},
        {{4, 2}, {6, 4}, Direction::Right, false}, {{3, 1}, {3, 3}, Direction::Left, true},
        {{3, 1}, {3, 3}, Direction::Bottom, true}, {{4, 1}, {3, 3}, Direction::Left, false},
        {{4, 1}, {}, Direction::Right, false},
    };
    for (const auto& [bone, parent, side, fits] : cases) {
        const auto made = Placement::GenerateTableBoneDescription(bone, parent, side);
        EXPECT_EQ(made.has_value(), fits) << bone.ToString() << " on " << parent.ToString();
        if (made) EXPECT_EQ(*made, Placement(bone, parent, side));
    }
    EXPECT_EQ(Placement::TurnTableBoneDescription({5, 2}, {6, 5}).parentDirection, Direction::Bottom);
    EXPECT_EQ(Placement::TurnTableBoneDescription({6, 2}, {6, 5}).parentDirection, Direction::Top);
    // Without a parent the side means nothing, so Right replaces the Top that was given.
    EXPECT_EQ(Placement({6, 2}, {}, Direction::Top).parentDirection, Direction::Right);
}

TEST(Placement, shows_the_half_that_does_not_touch_its_parent) {
    // The 4 touches the parent whichever way the tile is written, so 6 is left. A double counts
    // both halves, 4 + 4 = 8, and so does a first tile, 4 + 6 = 10.
    EXPECT_EQ(Placement({4, 6}, {3, 4}, Direction::Bottom).GetNeededBonePoints(), 6);
    EXPECT_EQ(Placement({6, 4}, {3, 4}, Direction::Bottom).GetNeededBonePoints(), 6);
    EXPECT_EQ(Placement({4, 4}, {3, 4}, Direction::Bottom).GetPossibleBonePoints(), 8);
    EXPECT_EQ(Placement({4, 6}).GetPossibleBonePoints(), 10);
}

TEST(Hand, takes_and_gives_tiles_as_they_lie) {
    SimplePlayerInfo player = Holding({{3, 5}});
    player.AddBone({5, 3});
    // The same tile in the same orientation is not added twice, though 5:3 beside 3:5 is another
    // entry.
    player.AddBone({3, 5});
    EXPECT_EQ(player.bones, (std::vector<Bone>{{3, 5}, {5, 3}}));
    player.RemoveBone({5, 3});
    player.RemoveBone({6, 6});
    EXPECT_EQ(player.bones, (std::vector<Bone>{{3, 5}}));
}

TEST(Hand, knows_its_best_tiles) {
    const SimplePlayerInfo player = Holding({{2, 4}, {1, 5}, {0, 3}});
    EXPECT_EQ(player.GetMaxBone(), Bone(1, 5));
    EXPECT_EQ(player.GetMaxDouble(), Bone());
    EXPECT_EQ(player.GetMaxBoneSide(), 5);
    EXPECT_EQ(player.GetBoneValuesSum(), 15);
    EXPECT_EQ(Holding({{2, 2}, {4, 4}, {0, 0}}).GetMaxDouble(), Bone(4, 4));
    // 0:0 is a real double and must not be mistaken for the empty tile that stands for none.
    EXPECT_EQ(Holding({{0, 0}}).GetMaxDouble(), Bone(0, 0));
    EXPECT_EQ(Holding({}).GetMaxBone(), Bone());
    EXPECT_EQ(Holding({{3, 5}, {3, 1}, {5, 6}, {5, 2}, {0, 0}}).GetBoneVarietyNumber({3, 5}), 1);
}

TEST(TableMessages, are_written_as_the_server_reads_them) {
    EXPECT_EQ(Json::Write(Bone(3, 5)), R"({"values":[3,5]})");
    EXPECT_EQ(Json::Write(Placement({4, 2}, {6, 4}, Direction::Bottom)),
              R"({"bone":{"values":[4,2]},"parent":{"values":[6,4]},"parentDirection":3})");

    TableTrain line;
    EXPECT_EQ(Json::Write(line), R"({"train":[],"spinnerFound":false})");
    line.AddBone({{6, 6}});
    // Asking for the spinner is no mere look: it also marks it as found, as the next text shows.
    line.Spinner();
    EXPECT_EQ(Json::Write(line), R"({"train":[{"bone":{"values":[6,6]},"parent":{"values":[]},)"
                                 R"("parentDirection":0}],"spinnerFound":true})");

    TurnDescription move(1, {{6, 4}}, 10, false, false, false, 3, {0, 0, 0, 0});
    move.token = "secret";
    EXPECT_EQ(Json::Write(move),
              R"({"index":1,"tableBone":{"bone":{"values":[6,4]},"parent":{"values":[]},)"
              R"("parentDirection":0},"token":"secret","pointsAmount":10,"isLastTurn":false,)"
              R"("timer":3,"gainPoints":[0,0,0,0],"isBlock":false,"isDomino":false,"move":2})");
    EXPECT_EQ(move.ToString().find("secret"), std::string::npos);

    SimplePlayerInfo player = Holding({{1, 2}});
    player.Init("u1", "Ann", "Lee");
    // More than a signed 64-bit number can hold, so the chips must stay unsigned all the way into
    // the text.
    player.SetDominoChips(18'000'000'000'000'000'000u);
    EXPECT_EQ(Json::Write(player),
              R"({"Id":"u1","avatarId":"","avatarUrl":"","bones":[{"values":[1,2]}],)"
              R"("firstName":"Ann","index":0,"isRobot":false,"lastName":"Lee",)"
              R"("statisticsPoints":0,"roundPoints":0,"level":0,"dominoChips":18000000000000000000,)"
              R"("isDisconnected":false,"winRate":0.0,"vip":false})");
}

TEST(TableMessages, may_leave_out_the_parent_in_any_way) {
    for (const char* parent :
         {R"({"values":[]})", R"({"values":[-1,-1]})", "null", "[]", R"({"values":null})"}) {
        const std::string text =
            fmt::format(R"({{"bone":{{"values":[6,4]}},"parent":{},"parentDirection":2}})", parent);
        Placement read;
        EXPECT_TRUE(Json::Read(text, read));
        // Compare holds for the record as it was read; equality is asked after Normalize, since
        // the text gives a side to a tile without a parent.
        EXPECT_TRUE(read.Compare({{6, 4}})) << parent;
        read.Normalize();
        EXPECT_EQ(read, Placement({6, 4})) << parent;
    }
}

TEST(TableMessages, of_a_match_that_cannot_be_are_found_out) {
    // 4:4 comes first, 6:4 hangs on its Left, and 6:3 on the Top of 6:4, where the 6 is. Each case
    // below changes one part of this text.
    const std::string sound =
        R"({"players":[{"Id":"a","index":0,"bones":[{"values":[1,2]}]},{"Id":"b","index":1}],)"
        R"("currentPlayerIndex":1,"boneyard":[{"values":[0,0]}],"table":{"train":[)"
        R"({"bone":{"values":[4,4]},"parent":{"values":[]},"parentDirection":0},)"
        R"({"bone":{"values":[6,4]},"parent":{"values":[4,4]},"parentDirection":1},)"
        R"({"bone":{"values":[6,3]},"parent":{"values":[6,4]},"parentDirection":2}]}})";
    const auto faultOf = [](const std::string& text) {
        MatchDescriptionServer description;
        // Reading must succeed on the broken texts too, even with strings in place of numbers, so
        // that it is FindFault that refuses them.
        EXPECT_TRUE(Json::Read(text, description));
        return description.FindFault();
    };
    EXPECT_EQ(faultOf(sound), "");

    struct Case {
        std::string_view part, instead;
    };
    const Case faults[] = {
        {R"("currentPlayerIndex":1)", R"("currentPlayerIndex":2)"},
        {R"("currentPlayerIndex":1)", R"("currentPlayerIndex":-1)"},
        {R"("Id":"b","index":1)", R"("Id":"b","index":2)"},
        {R"([1,2])", R"([1])"},
        {R"([1,2])", R"([1,2,3])"},
        {R"([1,2])", R"([1,7])"},
        {R"([1,2])", R"(["1","2"])"},
        {R"([0,0])", R"([-1,0])"},
        {R"({"values":[0,0]})", R"(null)"},
        {R"("values":[6,3])", R"("values":[])"},
        {R"("values":[6,3])", R"("values":[4,6])"},                       // twice in the line
        {R"("parent":{"values":[]})", R"("parent":{"values":[5,5]})"},    // hangs on nothing
        {R"("parent":{"values":[]})", R"("parent":{"values":[6,3]})"},    // in a circle
        {R"("parent":{"values":[4,4]})", R"("parent":null)"},             // two first tiles
        {R"("parent":{"values":[4,4]})", R"("parent":{"values":[6,4]})"}, // on itself
        {R"("parentDirection":2)", R"("parentDirection":4)"},
    };
    LogLines refused;
    for (const auto& [part, instead] : faults) {
        std::string text = sound;
        // Replaces the first match. If a part no longer occurs in the text, find returns npos and
        // replace throws, so no case can pass unchanged.
        text.replace(text.find(part), part.size(), instead);
        EXPECT_NE(faultOf(text), "") << text;
    }
    EXPECT_NE(faultOf("{}"), "");

    // With 2 given, index 1 passes while 2 and -1 do not: the number itself is already out of
    // range.
    EXPECT_EQ(TurnDescription(1, {{6, 4}}, 0, false, false, false, 2).FindFault(2), "");
    EXPECT_NE(TurnDescription(2, {{6, 4}}, 0, false, false, false, 2).FindFault(2), "");
    EXPECT_NE(TurnDescription(-1, {{6, 4}}, 0, false, false, false, 2).FindFault(2), "");
    EXPECT_NE(TurnDescription(1, {{6, 7}}, 0, false, false, false, 2).FindFault(2), "");
    // 6:4 fits 6:6 by its 6, so in the second and third text the direction, just outside 0 to 3,
    // is what must be found.
    for (const char* tableBone : {
             R"(null)",
             R"({"bone":{"values":[6,4]},"parent":{"values":[6,6]},"parentDirection":4})",
             R"({"bone":{"values":[6,4]},"parent":{"values":[6,6]},"parentDirection":-1})",
             R"({"bone":{"values":[6,4]},"parent":{"values":[6,7]},"parentDirection":0})",
         }) {
        TurnDescription move;
        EXPECT_TRUE(Json::Read(fmt::format(R"({{"index":1,"tableBone":{}}})", tableBone), move));
        EXPECT_NE(move.FindFault(2), "") << tableBone;
    }
}
