/*
 * Checks two ways of shortening numbers to text against tables of expected strings: one for
 * unsigned 64-bit amounts, one for floats that may be negative.
 */
#include "game/basics/AmountHelper.h"
#include "game/basics/AbbrevationUtility.h"

#include <gtest/gtest.h>

TEST(AmountHelper, never_shows_players_more_than_they_have) {
    struct Case {
        std::uint64_t amount;
        const char* shortText;
        const char* fullText;
    };
    constexpr std::uint64_t most = ~std::uint64_t{0};
    // 999,999 is 999.999 thousands, which rounding to two decimals would turn into 1000K, more
    // than the player owns; 999.99K proves that digits are cut off. The largest 64-bit value shows
    // that amounts beyond trillions stay in T.
    for (const Case& test : {Case{0, "0", "0"}, Case{999, "999", "999"}, Case{1000, "1K", "1,000"},
                             Case{1500, "1.5K", "1,500"}, Case{999999, "999.99K", "999,999"},
                             Case{1999999, "1.99M", "1,999,999"}, Case{5050000000, "5.05B", "5,050,000,000"},
                             Case{most, "18446744.07T", "18,446,744,073,709,551,615"}}) {
        EXPECT_EQ(AmountHelper::GetText(test.amount), test.shortText);
        EXPECT_EQ(AmountHelper::GetFullText(test.amount), test.fullText);
    }
}

TEST(AbbrevationUtility, shortens_what_flies_over_the_screen) {
    const std::pair<float, const char*> cases[] = {{0, "0"},         {999, "999"},        {1000, "1K"},
                                                   {-1500, "-1.5K"}, {2'500'000, "2.5M"}, {3e9f, "3B"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(AbbrevationUtility::AbbreviateNumber(number), text);
}
