/*
 * Checks how JSON is parsed, looked up, changed and printed, and how records travel through it by
 * way of their Fields method. Turn has a field of nearly each kind, and turnText is its exact
 * printed form, used both as the expected output and as input. Reading comes in two manners: Read
 * and To take what fits and log the rest, while ToStrictly refuses the whole text without a log
 * line.
 */
#include "engine/text/Json.h"
#include "engine/scene/Host.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <random>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

enum class Direction : std::uint8_t { Right, Left, Top };

struct Bone {
    std::vector<int> values;
    void Fields(FieldList& f) { f("values", values); }
};

struct Turn {
    std::string name;
    // 2^53 + 1, the first whole number that a double cannot hold. A detour through double would
    // print it as ...992.
    std::int64_t chips = 9'007'199'254'740'993;
    // The greatest value of 64 bits, beyond any signed number.
    std::uint64_t id = 18'446'744'073'709'551'615u;
    std::uint8_t seat = 2;
    // Must be printed as 0.1, not with the further digits that show when a float is widened to a
    // double.
    float height = 0.1f;
    double prize = 5;
    bool isLast = true;
    Direction direction = Direction::Top;
    glm::vec2 place{1, 2.5f};
    Bone bone;
    std::vector<Bone> hand{{{6, 3}}, {}};
    // Listed in Fields, yet not in turnText: an empty reference is not written.
    Ref<Host> owner;
    void Fields(FieldList& f) {
        f("name", name);
        f("chips", chips);
        f("id", id);
        f("seat", seat);
        f("height", height);
        f("prize", prize);
        f("isLast", isLast);
        f("direction", direction);
        f("place", place);
        f("bone", bone);
        f("hand", hand);
        f("owner", owner);
    }
};

constexpr auto turnText =
    R"({"name":"","chips":9007199254740993,"id":18446744073709551615,"seat":2,"height":0.1,"prize":5.0,)"
    R"("isLast":true,"direction":2,"place":"1 2.5","bone":{"values":[]},"hand":[{"values":[6,3]},{"values":[]}]})";

}

TEST(Json, a_message_is_printed_as_it_was_read) {
    constexpr std::string_view text =
        R"({"b":1,"a":[9223372036854775807,-9223372036854775808,18446744073709551615,1.0,1.50,-0.0,1E5],)"
        R"("b":{"name":"João \"J\" \\ \n😀"},"c":[null,true,false,{},[]]})";
    // Numbers keep their spelling, such as 1.50, -0.0 and 1E5, and a name that occurs twice stays
    // twice.
    EXPECT_EQ(Json::Parse(text).Print(), text);
    // A byte order mark and the blanks between the parts are dropped.
    EXPECT_EQ(Json::Parse("\xEF\xBB\xBF { \"a\" : [ 1 ,\n2 ] } ").Print(), R"({"a":[1,2]})");
}

TEST(Json, a_look_up_never_fails) {
    const Json message =
        Json::Parse(R"({"user":{"chips":12,"name":"Ana","gift":null,"chips":13},"seats":[4,5.9]})");
    // Of two members with the same name, the last one counts.
    EXPECT_EQ(message["user"]["chips"].Whole(), 13);
    EXPECT_EQ(message["user"]["name"].Text(), "Ana");
    EXPECT_EQ(message["seats"][1].Whole(), 5);
    EXPECT_EQ(message["seats"][0].Fraction(), 4);
    EXPECT_EQ(message["seats"][2].Whole(-1), -1);
    // Looking into a text, or into what is missing, gives something missing again, so a chain of
    // any length ends in the fallback.
    EXPECT_EQ(message["user"]["name"]["first"][3].Text("none"), "none");
    EXPECT_EQ(message["user"]["name"].Whole(7), 7);
    EXPECT_TRUE(message["user"]["gift"].IsNull());
    // A null member is there, unlike one that is missing.
    EXPECT_TRUE(message["user"].Has("gift"));
    EXPECT_TRUE(message["user"]["luck"].IsMissing());
    EXPECT_EQ(Json::Parse("[1e30,9223372036854775808]")[0].Whole(-1), -1);
    // 2^63 is one more than the greatest signed number, so the fallback is given and not a wrapped
    // value.
    EXPECT_EQ(Json::Parse("[1e30,9223372036854775808]")[1].Whole(-1), -1);
}

TEST(Json, a_text_that_is_not_JSON_is_missing_and_one_log_line) {
    struct Case {
        std::string text;
        const char* logged;
    };
    // Characters are counted from 0: in "[1,]" the bracket that fails is number 3 of 4. An object
    // cut short fails at its end, 9 of 9.
    const Case cases[] = {
        {" ", "at character 1 of 1"},
        {R"({"code":0)", "at character 9 of 9"},
        {R"({"code":0} x)", "at character 11 of 12"},
        {"<html>", "at character 0 of 6"},
        {"[1,]", "at character 3 of 4"},
        {R"(["\ud83d)", "at character"},
        {std::string(1'000'000, '['), "at character 100 of 1000000: Nested too deeply."},
    };
    const LogLines none;
    EXPECT_TRUE(Json::Parse("").IsMissing());
    // An empty text is missing without a line, while a single blank is logged.
    EXPECT_EQ(none.lines.size(), 0u);
    for (const Case& c : cases) {
        const LogLines log;
        EXPECT_TRUE(Json::Parse(c.text).IsMissing()) << c.text.substr(0, 20);
        ASSERT_EQ(log.lines.size(), 1u) << c.text.substr(0, 20);
        EXPECT_THAT(log.lines[0], HasSubstr(c.logged));
        // The last text has a million characters, so the line may quote only a small part.
        EXPECT_LT(log.lines[0].size(), 200u);
    }
}

TEST(Json, a_name_cut_in_the_middle_of_an_emoji_does_not_spoil_its_message) {
    const Json message =
        Json::Parse(R"({"name":"Ana \ud83d","other":"\ud83d\ude00 \ud83d!","rest":"\ude00"})");
    EXPECT_EQ(message["name"].Text(), "Ana \uFFFD");
    EXPECT_EQ(message["rest"].Text(), "\uFFFD");
    // A complete pair becomes its emoji. Only the lone half is replaced.
    EXPECT_EQ(message["other"].Text(), "😀 \uFFFD!");

    std::string names = "[\"";
    for (int i = 0; i < 100'000; ++i) names += "\\ud83d";
    // Each of the 100,000 lone halves becomes 3 bytes of UTF-8. The end is an escaped backslash
    // before plain letters, not another half, and adds 6 bytes.
    EXPECT_EQ(Json::Parse(names + "\\\\ud83d\"]")[0].Text().size(), 300'000u + 6);
}

TEST(Json, a_message_is_built_and_changed) {
    Json body;
    body.Add("room", "r1")
        .Add("seat", 2)
        .Add("isFast", false)
        .Add("bet", 0.5f)
        .Add("tiles", Json::List().Add(6).Add(3));
    // Set changes the member in its place or appends it, while Add appends a second "room".
    body.Set("seat", 3).Set("none", nullptr).Add("room", std::string("r2"));
    EXPECT_EQ(body.Print(),
              R"({"room":"r1","seat":3,"isFast":false,"bet":0.5,"tiles":[6,3],"none":null,"room":"r2"})");
    // Takes away both members of that name.
    body.Remove("room");
    body.Remove("tiles");
    EXPECT_EQ(body.Print(), R"({"seat":3,"isFast":false,"bet":0.5,"none":null})");
    EXPECT_EQ(Json(std::nan("")).Print(), "null");
}

TEST(Json, fractions_read_back_as_the_same_number) {
    std::mt19937_64 random(7);
    for (int i = 0; i < 10'000; ++i) {
        // Random bits reach every size of number, down to the very smallest. They also make NaN
        // and infinities, which JSON cannot hold.
        const double number = std::bit_cast<double>(random());
        if (!std::isfinite(number)) continue;
        const std::string text = Json(number).Print();
        ASSERT_EQ(Json::Parse("[" + text + "]")[0].Fraction(), number) << text;
    }
    // The ".0" stays, so that the number can still be told from a whole one.
    EXPECT_EQ(Json(1e5).Print(), "100000.0");
    EXPECT_EQ(Json(0.1f).Print(), "0.1");
    EXPECT_EQ(Json(1e300).Print(), "1e+300");
}

TEST(Json, a_record_is_written_with_every_field_in_its_order) {
    EXPECT_EQ(Json::Write(Turn()), turnText);
}

TEST(Json, a_record_can_be_read_as_a_whole_or_not_at_all) {
    Turn turn;
    const LogLines log;
    EXPECT_TRUE(Json::Parse(turnText).ToStrictly(turn));
    // Unknown members and null do not count as misfits, even here.
    EXPECT_TRUE(Json::Parse(R"({"unknown":{},"prize":null})").ToStrictly(turn));
    for (const char* text : {R"({"chips":"5"})", R"({"hand":{}})", R"({"hand":[7]})",
                             R"({"hand":[{"values":"x"}]})", R"({"bone":{"values":[1,"x"]}})", "[]"}) {
        EXPECT_FALSE(Json::Parse(text).ToStrictly(turn)) << text;
    }
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST(Json, a_record_takes_the_members_that_fit) {
    // The fields set here differ from turnText, so the read itself must bring them back. The three
    // bones below must shrink to two.
    Turn turn{.name = "old", .chips = 1, .id = 1, .seat = 1, .height = 1, .prize = 1, .isLast = false};
    turn.direction = Direction::Right;
    turn.place = {};
    turn.hand = {{{1, 1}}, {{2, 2}}, {{3, 3}}};
    ASSERT_TRUE(Json::Read(turnText, turn));
    // Cleared by hand, so the comparison says nothing about the empty name in the text.
    turn.name.clear();
    EXPECT_EQ(Json::Write(turn), turnText);

    const LogLines log;
    EXPECT_TRUE(
        Json::Read(R"({"seat":300,"unknown":{},"chips":"5","prize":null,"id":1e30,"isLast":1,"place":"here",)"
                   R"("name":"Ana","hand":{},"bone":{"values":[1.0,2.9,"x"]}})",
                   turn));
    EXPECT_EQ(turn.name, "Ana");
    // 300 does not fit into 8 bits. The old seat stays, where a plain cast would have made it 44.
    EXPECT_EQ(turn.seat, 2);
    EXPECT_EQ(turn.prize, 5);
    EXPECT_EQ(turn.place, glm::vec2(1, 2.5f));
    EXPECT_EQ(turn.hand.size(), 2u);
    // 2.9 is cut to 2, and the text leaves a 0 in its place, so the list keeps its length.
    EXPECT_THAT(turn.bone.values, ElementsAre(1, 2, 0));
    // Seven misfits, logged in the order of Fields and not in that of the message. The unknown
    // member and the null are passed over in silence.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr(R"("chips":"5")"), HasSubstr(R"("id":1e30)"),
                                       HasSubstr(R"("seat":300)"), HasSubstr("isLast"), HasSubstr("place"),
                                       HasSubstr("values"), HasSubstr("hand")));

    EXPECT_FALSE(Json::Read("[]", turn));
    std::vector<Bone> bones;
    EXPECT_TRUE(Json::Parse(R"({"data":[{"values":[6,6]},null]})")["data"].To(bones));
    // A null in a list of records becomes a record with its defaults.
    EXPECT_EQ(Json::Write(bones), R"([{"values":[6,6]},{"values":[]}])");
}
