/*
 * Lays out one sentence in two lines, once from the left and once centred, and compares the last
 * lines.
 */
#include "engine/ui/TextLayout.h"

#include <gtest/gtest.h>

TEST(TextLayout, leaves_no_single_word_for_the_last_of_centred_lines) {
    TextContent content;
    content.text = "Marisol V. invites you to a game to 100 points for 500 chips.";
    content.style = {.font = "Lato-Medium", .size = 44};
    content.wraps = true;
    const auto lastLine = [&](Across align) {
        content.align = align;
        TextLayout layout;
        layout.Arrange(content, {1140, 0});
        EXPECT_EQ(layout.LineCount(), 2);
        // Characters of one line share a baseline, so those at the height of the very last one
        // form the last line.
        const float baseline = layout.Characters().back().start.y;
        std::string line;
        for (const TextLayout::Character& each : layout.Characters()) {
            if (each.start.y == baseline) line += static_cast<char>(each.code);
        }
        return line;
    };
    EXPECT_EQ(lastLine(Across::Left), "chips.");
    // From the left the first line takes all that fits; centred, it breaks earlier to balance the
    // two.
    EXPECT_EQ(lastLine(Across::Center), "to 100 points for 500 chips.");
}
