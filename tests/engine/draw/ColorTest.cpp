/*
 * Checks that colours parse from hex or a name with an optional opacity, print as eight hex
 * digits, and that malformed text is refused.
 */
#include "engine/draw/Color.h"

#include <gtest/gtest.h>

TEST(Color, has_a_name_a_hex_value_and_an_opacity) {
    struct Case {
        std::string_view text;
        std::string_view printed;
    };
    // Opacity after the slash is in percent and replaces the name's own: dim goes from B8 to FF
    // with 100, and 50 gives 80, which is half of FF rounded up.
    constexpr Case cases[] = {
        {"#2A1A12", "#2A1A12FF"}, {"#2A1A1280", "#2A1A1280"}, {"ink", "#2A1A12FF"},
        {"ink/50", "#2A1A1280"},  {"dim", "#120906B8"},       {"dim/100", "#120906FF"},
    };
    for (const Case& each : cases) {
        Color color;
        EXPECT_TRUE(ParseValue(each.text, color)) << each.text;
        EXPECT_EQ(PrintValue(color), each.printed) << each.text;
    }
    for (const std::string_view wrong : {"", "#", "#12345", "#GG0000", "inkk", "ink/", "ink/5x", "/50"}) {
        Color color;
        EXPECT_FALSE(ParseValue(wrong, color)) << wrong;
    }
}
