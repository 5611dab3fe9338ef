/*
 * Checks on short texts how TagUtility replaces, finds and reads tags in angle brackets.
 */
#include "game/social/reminders/TagUtility.h"

#include <gtest/gtest.h>

TEST(Tags, are_replaced_in_texts) {
    struct Case {
        const char* text;
        // An empty tag stands for any tag. Otherwise it is a regular expression, so "h[0-9]"
        // matches both h1 and h2.
        TagUtility::Tag tag;
        // In it $1 stands for the name of the tag, which turns "<b>" with "[$1]" into "[b]".
        const char* replacement;
        const char* replaced;
    };
    for (const Case& each : {
             Case{"a <b>bold</b> word", {}, "", "a bold word"},
             Case{"a <b>bold</b> <i>word</i>", "b", "*", "a *bold* <i>word</i>"},
             Case{"<h1>a</h1><h2>b</h2>", "h[0-9]", "", "ab"},
             Case{"<room:Hawaii> is open", {}, "", " is open"},
             Case{"1 < 2 and 3 > 2", {}, "", "1  2"},
             Case{"1 < 2", {}, "", "1 < 2"},
             Case{"<b>", {}, "[$1]", "[b]"},
             Case{"", {}, "x", ""},
         }) {
        EXPECT_EQ(TagUtility::ReplaceAllTags(each.text, each.tag, each.replacement), each.replaced);
    }
    EXPECT_EQ(TagUtility::ReplaceTag(TagType::Close, "<b>x</b>", "b", "!"), "<b>x!");
    // The pattern can be given as well; {0} is the place of the tag's name.
    EXPECT_EQ(TagUtility::ReplaceTag("[b]x", R"(\[{0}\])", "b", "!"), "!x");
}

TEST(Tags, are_found_and_read) {
    EXPECT_TRUE(TagUtility::ContainsTag(TagType::Close, "</i>", "i"));
    EXPECT_FALSE(TagUtility::ContainsTag(TagType::Open, "</i>", "i"));
    // With two tags of that name, the first one counts.
    EXPECT_EQ(TagUtility::TryGetTagValue("x<room:Zozudo>y<room:Hawaii>", "room"), "Zozudo");
    EXPECT_EQ(TagUtility::TryGetTagValue("x<room:Zozudo>y", "level"), std::nullopt);
}
