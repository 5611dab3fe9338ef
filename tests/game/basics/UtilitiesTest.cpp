/*
 * Checks small helpers for lists, links, phrase names and versions by plain calls with known
 * answers. The tests share nothing, but in the first one each step works on the list as the step
 * before left it.
 */
#include "game/basics/ListExtensions.h"
#include "game/basics/UriHelper.h"
#include "game/basics/VersionUtility.h"
#include "game/data/ChatPackNameParser.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::UnorderedElementsAre;

TEST(Lists, can_be_shuffled_turned_and_chosen_from) {
    std::vector<int> list = {1, 2, 3, 4};
    ListExtensions::Scroll(list, 1);
    EXPECT_THAT(list, ElementsAre(4, 1, 2, 3));
    // Six steps on four elements are one whole turn and two more, so 4 and 1 go from the front to
    // the back.
    ListExtensions::Scroll(list, -6);
    EXPECT_THAT(list, ElementsAre(2, 3, 4, 1));
    // The order is random, so only what holds for each outcome is compared: the elements stay the
    // same, and the former first one, 2, ends up last.
    ListExtensions::Resort(list);
    EXPECT_EQ(list.back(), 2);
    EXPECT_THAT(list, UnorderedElementsAre(1, 2, 3, 4));
    EXPECT_THAT(list, testing::Contains(ListExtensions::Random(list)));

    std::vector<std::string> none;
    ListExtensions::Scroll(none, 3);
    ListExtensions::Resort(none);
    EXPECT_EQ(ListExtensions::Random(none), "");

    EXPECT_FALSE(ListExtensions::AddSingle(list, 3));
    EXPECT_TRUE(ListExtensions::AddSingle(list, 5));
    list = {7, 7, 8};
    // Takes away one element for each given value: one of the two sevens stays, and the 9, which
    // is not there, is passed over.
    ListExtensions::RemoveRange(list, {7, 9});
    EXPECT_THAT(list, ElementsAre(7, 8));
}

TEST(Lists, tell_every_choice_of_their_elements) {
    const std::vector<char> tiles = {'a', 'b', 'c', 'd'};
    const auto choices = [&](std::size_t start, int length) {
        std::vector<std::string> texts;
        for (const std::vector<char>& choice : ListExtensions::Combinations(tiles, start, length)) {
            texts.emplace_back(choice.begin(), choice.end());
        }
        return texts;
    };
    // Elements before start are left out, and the order of the list is kept. From 3 only d
    // remains, too few for a pair, so there is no choice at all.
    EXPECT_THAT(choices(0, 3), ElementsAre("abc", "abd", "acd", "bcd"));
    EXPECT_THAT(choices(2, 2), ElementsAre("cd"));
    EXPECT_THAT(choices(1, 1), ElementsAre("b", "c", "d"));
    EXPECT_THAT(choices(3, 2), ElementsAre());
}

TEST(Links, tell_what_they_carry) {
    // Since transaction ends in action and comes first, a search for the bare text would find 5
    // instead of x. Values come back still encoded.
    const std::string link =
        "https://pipwright.example/open?transaction=5&bonus=a%20b&action=x&empty=#bonus=no";
    EXPECT_EQ(UriHelper::GetQueryParamValue(link, "bonus"), "a%20b");
    EXPECT_EQ(UriHelper::GetQueryParamValue(link, "action"), "x");
    EXPECT_EQ(UriHelper::GetQueryParamValue(link, "room"), "");
    EXPECT_TRUE(UriHelper::HasQueryParam(link, "empty"));
    // Without a question mark the text belongs to the path and is no parameter.
    EXPECT_FALSE(UriHelper::HasQueryParam("https://pipwright.example/bonus=1", "bonus"));
}

TEST(ChatPackNameParser, finds_a_phrase_in_its_pack) {
    for (const auto& [id, pack, element] :
         {std::tuple("pack.07", "pack", "07"), {"pack", "pack", ""}, {"pack.07.9", "pack", "07"}}) {
        const ChatPackNameParser::Phrase phrase = ChatPackNameParser::Parse(id);
        EXPECT_EQ(phrase.chatPackId, pack) << id;
        EXPECT_EQ(phrase.elementId, element) << id;
    }
    // Numbers are filled up to two digits, and longer ones are not cut.
    EXPECT_EQ(ChatPackNameParser::Encode("pack", 3), "pack.03");
    EXPECT_EQ(ChatPackNameParser::Encode("pack", 123), "pack.123");
}

TEST(VersionUtility, compares_versions_by_their_numbers) {
    // As text 1.10 would come before 1.9.5; as numbers 10 is more than 9.
    EXPECT_GT(VersionUtility::GetVersion("1.10"), VersionUtility::GetVersion("1.9.5"));
    EXPECT_TRUE(VersionUtility::IsMoreOrEqual("1.9"));
    EXPECT_FALSE(VersionUtility::IsMoreOrEqual("99"));
}
