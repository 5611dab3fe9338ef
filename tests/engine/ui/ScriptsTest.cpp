/*
 * Lays out names and texts in many scripts and checks what a reader would see: which letters are
 * drawn, in which order they stand and where the caret goes. Most tests go through Arrange, which
 * sets one text in a fixed style, and SeenFromLeft, which turns the finished layout back into a
 * string by position. Offsets into a text count bytes of UTF-8, not letters.
 */
#include "engine/text/Utf8.h"
#include "engine/ui/Font.h"
#include "engine/ui/TextLayout.h"

#include <gtest/gtest.h>

namespace {

TextLayout Arrange(std::string text, bool isPlain = true) {
    TextContent content;
    content.text = std::move(text);
    content.style = {.font = "Lato-Bold", .size = 40};
    content.isPlain = isPlain;
    content.align = Across::Left;
    TextLayout layout;
    layout.Arrange(content, {0, 0});
    return layout;
}

// The letters as they stand from the left.
std::string SeenFromLeft(const TextLayout& layout) {
    std::vector<TextLayout::Character> letters;
    for (const TextLayout::Character& letter : layout.Characters()) {
        // Characters without width, such as the mark that would turn the text around, are not seen
        // and would only disturb the comparison.
        if (letter.width > 0) letters.push_back(letter);
    }
    // Stable, so that letters with the same start keep the order of the layout.
    std::ranges::stable_sort(letters, {}, [](const auto& letter) { return letter.start.x; });
    std::string seen;
    for (const TextLayout::Character& letter : letters) Utf8::Append(seen, letter.code);
    return seen;
}

}

TEST(Scripts, every_name_is_seen_without_boxes) {
    for (const char* name : {"Lato-Medium", "Lato-Bold", "Lato-Black", "Caladea-Bold"}) {
        const Font& font = Font::Named(name);
        // Serves as the picture of a missing letter, which holds only as long as the fonts have no
        // drawing for this code.
        const auto box = font.Draw(0x12000, 160, 0); // cuneiform
        for (const char* player : {"王小明",
                                   "ビエト",
                                   "김민준",
                                   "محمد علي",
                                   "دانيال",
                                   "پژمان",
                                   "דוד כהן",
                                   "Дмитрий",
                                   "Ελένη",
                                   "สมชาย",
                                   "ที่ปิ้",
                                   "Ana 🎲🔥",
                                   "👨‍👩‍👧",
                                   "🥰🤍",
                                   "❤️",
                                   "👍🏽",
                                   "🇧🇷",
                                   "1️⃣",
                                   "★彡",
                                   "𝓐𝓷𝓪",
                                   "꧁Leo꧂",
                                   "Ze\u0301",
                                   "a\u200B\u200E\uFE0Fb"}) {
            const TextLayout layout = Arrange(player);
            for (const TextLayout::Character& letter : layout.Characters()) {
                const auto drawing = font.Draw(letter.code, 160, 0);
                EXPECT_NE(drawing.shades, box.shades) << player << " in " << name;
                const bool isSeen = std::ranges::any_of(drawing.shades, [](int shade) { return shade > 0; });
                // Works both ways: a letter that takes up room must leave a trace, unless it is a
                // space, and one without width must leave none.
                EXPECT_EQ(isSeen, letter.width > 0 && letter.code != ' ') << player << " in " << name;
            }
        }
    }
}

TEST(Scripts, marks_that_pile_up_do_not_reach_into_the_row_above) {
    // A letter with its marks, or a joined emoji, comes out as one character with one code, so
    // comparing the first codes compares whole clusters.
    const auto letterOf = [](std::string text) { return Arrange(std::move(text)).Characters().front().code; };
    const std::string mark = "\u0302";
    // The fourth mark is dropped. The next check shows that the third is not, so the limit is
    // exactly three.
    EXPECT_EQ(letterOf("e" + mark + mark + mark + mark), letterOf("e" + mark + mark + mark));
    EXPECT_NE(letterOf("e" + mark + mark + mark), letterOf("e" + mark + mark));
    EXPECT_NE(letterOf("👨‍👩‍👧‍👦"), letterOf("👨‍👩‍👧"))
        << "a family stays as it is";
}

TEST(Scripts, letters_join_and_run_from_their_side) {
    struct Case {
        const char* text;
        const char* seen;
        bool isPlain = true;
    };
    // The expected strings hold the letters from left to right as they stand on the screen, so
    // Hebrew and Arabic are stored back to front; an editor that orders such text itself may show
    // them differently. Digits keep their order even there: 42 stays 42. Where two letters are
    // written as one, four letters of the text leave three codes.
    for (const Case& each : {
             Case{"שלום", "םולש"}, Case{"محمد", "\uFEAA\uFEE4\uFEA4\uFEE3"}, // last, middle, middle, first
             Case{"سلام", "\uFEE1\uFEFC\uFEB3"},  // two letters that are written as one
             Case{"דני 42 Ana", "Ana 42 ינד"},    // a name that begins on the right
             Case{"Ana דני 42!", "Ana 42 ינד!"},  // and one that does not
             Case{"(דני)", "(ינד)"},              // brackets turn with what they hold
             Case{"דני wins", "ינד wins", false}, // the game's own texts run from the left
             Case{"\u202Eabc", "abc"},            // nobody turns the text around his name
         }) {
        EXPECT_EQ(SeenFromLeft(Arrange(each.text, each.isPlain)), each.seen) << each.text;
    }
}

TEST(Scripts, words_keep_their_order_when_a_wrapped_text_gets_more_room) {
    TextContent content;
    content.text = "דני כהן";
    content.style = {.font = "Lato-Bold", .size = 40};
    content.wraps = true;
    TextLayout layout;
    layout.Arrange(content, {100, 200});
    // Stops here if the text did not wrap, as the rest would then prove nothing.
    ASSERT_EQ(layout.LineCount(), 2);
    // The same layout is used again on purpose: an order worked out for two lines must not linger
    // when both words share one. The first word then stands on the right.
    layout.Arrange(content, {600, 200});
    EXPECT_EQ(SeenFromLeft(layout), "ןהכ ינד");
}

TEST(Scripts, the_caret_stands_where_typing_goes_on) {
    const std::string text = "דני Ana";
    TextLayout layout = Arrange(text);
    const float width = layout.Extent().x;
    // The text begins in Hebrew and so runs from the right: its start is at the far right, with
    // Ana to the left of it. The end is therefore not at an edge of the line but at the right side
    // of the last a, inside it.
    EXPECT_NEAR(layout.CaretPlace(0).min.x, width, 0.1f);
    EXPECT_NEAR(layout.CaretPlace(text.size()).min.x, layout.CharacterPlace(text.size() - 1).Max().x, 0.1f);
    // First bytes of letters: the Hebrew ones take two each and begin at 0, 2 and 4, the space is
    // at 6, and 8 and 9 are the n and the last a.
    for (const std::size_t letter : {0, 2, 4, 6, 8, 9}) {
        const Rect caret = layout.CaretPlace(letter);
        EXPECT_EQ(layout.CharacterAt({caret.min.x, caret.Center().y}), letter);
    }
    // Although the text starts on this side, a touch beyond it means its end, not offset 0.
    EXPECT_EQ(layout.CharacterAt({width + 50, 0}), text.size()) << "the blank beside it";
}
