/*
 * Arranges texts in rooms of given sizes and checks their lines, sizes, colours, links and places,
 * then the fonts, the glyph sheet and the UTF-8 reader beneath them. Most layout tests build a
 * TextContent with Content(), pass it through Arrange() and read the characters that come out.
 * Widths can be worked out by hand because the digits of the font are equally wide, 0.58 of the
 * size. Heights grow upwards from the bottom of the room.
 */
#include "engine/ui/TextLayout.h"

#include "engine/text/Utf8.h"
#include "engine/ui/Font.h"
#include "engine/ui/GlyphSheet.h"
#include "tests/Allocations.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

constexpr float lato = 0.58f; // the width of each of its digits

TextContent Content(std::string text, float size = 40) {
    TextContent content;
    content.text = std::move(text);
    content.style = {.font = "Lato-Black", .size = size, .lineHeight = 1.2f};
    content.align = Across::Left;
    return content;
}

// A room of zero sets no limit, neither in width nor in height.
TextLayout Arrange(const TextContent& content, glm::vec2 room = {0, 0}) {
    TextLayout layout;
    layout.Arrange(content, room);
    return layout;
}

// What is seen, with a line for each of its own.
std::string Lines(const TextLayout& layout) {
    std::string lines;
    float height = 0;
    for (const TextLayout::Character& character : layout.Characters()) {
        // A new height means a new line. The first character gets no bar, though its height
        // differs from the zero that this starts with.
        if (!lines.empty() && character.start.y != height) lines += '|';
        height = character.start.y;
        // A line break is among the characters of the layout, but is not written, as the bar
        // already shows it.
        if (character.code != '\n') Utf8::Append(lines, character.code);
    }
    return lines;
}

struct FitCase {
    const char* name;
    const char* text;
    glm::vec2 room; // digits are 23.2 wide at the full size of 40, lines 48 high
    bool wraps;
    const char* lines;
    float size;
    float wantedSize = 40;
};

// Ten digits at 40 are 232 wide; in a room of 210 they fit at 210 / 5.8 = 36.2. Words shrink to
// three quarters at most, from 40 to 30, and not below 28: from 32 the limit is 28, not 24. Past
// that they take another line or end with an ellipsis. A number is shown whole instead, so in 130
// it goes down to 22.
constexpr FitCase fitCases[] = {
    {"has_all_the_room_it_wants", "1234567890 1234567890", {0, 0}, false, "1234567890 1234567890", 40},
    {"fits", "1234567890", {232, 104}, false, "1234567890", 40},
    {"shrinks_a_little", "1234567890", {210, 104}, false, "1234567890", 36},
    {"takes_two_lines_rather_than_shrink_below_75_percent",
     "12345 67890",
     {160, 104},
     false,
     "12345 |67890",
     40},
    {"shrinks_no_further_than_28", "12345 67890", {100, 30}, false, "1234…", 28, 32},
    {"shows_all_of_a_number", "1234567890", {130, 104}, false, "1234567890", 22},
    {"ends_a_long_word_in_its_line", "K234567890", {100, 104}, false, "K234…", 30},
    {"ends_with_an_ellipsis", "12345 67890 12345", {125, 40}, false, "12345…", 30},
    {"has_no_ellipsis_after_a_space", "12345 67890 12345", {118, 40}, false, "12345…", 30},
    {"wraps_before_it_shrinks", "12345 67890", {230, 104}, true, "12345 |67890", 40},
    {"shrinks_for_one_more_line", "123 456 789", {70, 115}, true, "123 |456 |789", 33},
    {"keeps_its_own_lines", "1\n2", {0, 0}, false, "1|2", 40},
    {"breaks_chinese_between_its_characters", "王小明，王小明。", {165, 104}, true, "王小明，|王小明。", 40},
    {"keeps_a_chinese_name_in_its_line", "王小明王小明", {130, 104}, false, "王小明…", 30},
    {"keeps_korean_words", "김민준 김민준", {165, 104}, true, "김민준 |김민준", 40},
    {"breaks_a_word_that_is_too_long", "+234567890", {100, 104}, true, "+2345|67890", 30},
};

class Fit : public testing::TestWithParam<FitCase> {};

}

TEST_P(Fit, text) {
    const FitCase& expected = GetParam();
    TextContent content = Content(expected.text, expected.wantedSize);
    content.wraps = expected.wraps;
    const TextLayout layout = Arrange(content, expected.room);
    EXPECT_EQ(Lines(layout), expected.lines);
    // The table has whole sizes, and the tolerance covers the fraction between them, such as 36.2
    // for 36.
    EXPECT_NEAR(layout.Size(), expected.size, 0.51f);
}

// The name of each case becomes part of its test's name, so it has to be unique and made of
// letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, Fit, testing::ValuesIn(fitCases),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(TextLayout, reads_colours_and_links) {
    const std::string text =
        "a <b <color=#FF0000>r<color=#00FF00>g</color>r</color> <link=terms>our terms</link> ç";
    const TextLayout layout = Arrange(Content(text));
    // "<b " is no tag that the layout knows, so it stays as text.
    EXPECT_EQ(Lines(layout), "a <b rgr our terms ç");
    const auto characters = layout.Characters();
    EXPECT_EQ(characters[0].color, TextLayout::noColor);
    EXPECT_EQ(characters[5].color, 0xFF0000u);
    EXPECT_EQ(characters[6].color, 0x00FF00u);
    // The end of the inner colour brings back the outer one, not the colour of the text around
    // them.
    EXPECT_EQ(characters[7].color, 0xFF0000u);
    EXPECT_EQ(characters[8].color, TextLayout::noColor);
    // Places are asked for by byte in the text with its markup. Searching with the end tag finds
    // the word that is seen, not the name inside the opening tag.
    const Rect terms = layout.CharacterPlace(text.find("terms</link>"));
    EXPECT_EQ(layout.LinkAt(terms.Center()), "terms");
    EXPECT_EQ(layout.LinkAt(layout.CharacterPlace(0).Center()), "");

    TextContent plain = Content("<color=#FF0000>Ana</color>");
    plain.isPlain = true;
    EXPECT_EQ(Lines(Arrange(plain)), plain.text) << "A player's name is no markup.";
}

TEST(TextLayout, knows_where_each_character_stands) {
    // Bytes count here: é takes 1 and 2, the line break is 3, the second line begins at 4 and the
    // text ends at 6.
    const std::string text = "1é\n22";
    const TextLayout layout = Arrange(Content(text), {200, 96});
    EXPECT_NEAR(layout.CharacterPlace(0).min.x, 0, 0.01f);
    EXPECT_NEAR(layout.CharacterPlace(0).size.x, 40 * lato, 1);
    // The upper of two lines begins 48 above the bottom of a room of 96.
    EXPECT_NEAR(layout.CharacterPlace(0).min.y, 48, 0.01f);
    EXPECT_NEAR(layout.CharacterPlace(4).min.y, 0, 0.01f);
    EXPECT_NEAR(layout.CharacterPlace(text.size()).min.x, 2 * 40 * lato, 0.1f) << "Here typing goes on.";
    // A touch is nearer to the gap before the character or to the one behind it.
    EXPECT_EQ(layout.CharacterAt({5, 70}), 0u);
    // The first digit is 23.2 wide, so 20 lies beyond its middle and belongs to the gap behind it.
    EXPECT_EQ(layout.CharacterAt({20, 70}), 1u);
    // To the right of a line the answer is the line break itself. Byte 4 would put the caret into
    // the next line.
    EXPECT_EQ(layout.CharacterAt({190, 70}), 3u);
    EXPECT_EQ(layout.CharacterAt({190, 20}), text.size());
    EXPECT_EQ(layout.CharacterAt({-50, 20}), 4u);
}

TEST(TextLayout, lies_as_it_is_aligned) {
    TextContent content = Content("11");
    content.align = Across::Right;
    content.vertical = Upright::Bottom;
    const TextLayout low = Arrange(content, {200, 200});
    // Two digits are 46.4 wide and end at the right edge, so they begin at 153.6.
    EXPECT_NEAR(low.Characters()[0].start.x, 200 - 2 * 40 * lato, 0.1f);
    EXPECT_NEAR(low.CharacterPlace(0).min.y, 0, 0.1f);
    content.align = Across::Center;
    content.vertical = Upright::Top;
    const TextLayout high = Arrange(content, {200, 200});
    // Centred, half of their width lies left of the middle, so they begin at 76.8.
    EXPECT_NEAR(high.Characters()[0].start.x, 100 - 40 * lato, 0.1f);
    EXPECT_NEAR(high.CharacterPlace(0).Max().y, 200, 0.1f);
}

TEST(TextLayout, counts_without_asking_for_memory) {
    TextContent content = Content("0");
    TextLayout layout;
    const auto count = [&](int from) {
        for (int number = from; number < from + 200; ++number) {
            content.Print("{} points, {} to go", number, 5000 - number);
            layout.Arrange(content, {300, 50});
        }
    };
    // The first round lets the content and the layout grow what they need. The second prints the
    // same numbers into the same two objects and must get by with that.
    count(1000);
    const Allocations allocations;
    count(1000);
    EXPECT_EQ(allocations.SinceThen(), 0);
}

TEST(Font, has_all_letters_of_the_game_and_a_box_for_what_it_lacks) {
    for (const char* name : {"Lato-Medium", "Lato-Bold", "Lato-Black", "Caladea-Bold"}) {
        const Font& font = Font::Named(name);
        // A sign that these fonts lack, so what is drawn for it is the box. A letter with the same
        // shades would be missing too.
        constexpr char32_t cuneiform = 0x12000;
        const auto box = font.Draw(cuneiform, 160, 0);
        EXPECT_GT(font.Width(cuneiform), 0);
        EXPECT_FALSE(box.shades.empty());
        for (const char32_t letter : std::u32string_view(U"ãçéñ¡¿ÃÇÉÑ…")) {
            EXPECT_NE(font.Draw(letter, 160, 0).shades, box.shades)
                << name << " " << static_cast<int>(letter);
        }
    }
}

TEST(Font, a_missing_one_is_replaced_with_one_log_line) {
    const LogLines log;
    const Font& font = Font::Named("Missing");
    // Asking again for the same missing name must not add a second line to the log.
    Font::Named("Missing");
    EXPECT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(font.Width('m'), Font::Named("Lato-Medium").Width('m'));
}

TEST(GlyphSheet, keeps_its_letters_when_one_is_too_large_for_it) {
    const Font& font = Font::Named("Lato-Bold");
    GlyphSheet::Find(font, 'a', 160);
    const int edition = GlyphSheet::Edition();
    constexpr int hugeQuarterPixels = 4 * 1200;
    // A size of zero tells that the letter found no place. The unchanged edition shows that the
    // sheet was not begun anew for it.
    EXPECT_EQ(GlyphSheet::Find(font, 'W', hugeQuarterPixels).size, glm::vec2(0));
    EXPECT_EQ(GlyphSheet::Edition(), edition);
}

TEST(Utf8, reads_characters_and_passes_over_broken_bytes) {
    // The byte FF occurs nowhere in UTF-8, and C3 needs a second byte that the end of the text
    // cuts off. Each is read as one U+FFFD.
    const std::string text = "aç…😀\xFF\xC3";
    std::u32string read;
    // Next moves the index on, and has to do so for broken bytes as well, or this loop would not
    // end.
    for (std::size_t at = 0; at < text.size();) read += Utf8::Next(text, at);
    EXPECT_EQ(read, U"aç…😀\uFFFD\uFFFD");
    std::string written;
    for (const char32_t character : std::u32string_view(U"aç…😀")) Utf8::Append(written, character);
    EXPECT_EQ(written, "aç…😀");
}
