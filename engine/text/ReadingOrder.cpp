/*
 * Turns text in logical order into what a line needs for drawing. Read changes the characters in
 * place and fills in their levels; FromLeft then takes the levels of one line and gives the order
 * from the left. The text keeps its length throughout, so a character's number stays valid in
 * both.
 */
#include "engine/text/ReadingOrder.h"

#include <algorithm>
#include <fribidi.h>
#include <numeric>

namespace {

// A character without width. It takes the place of an unwanted one, since erasing would shift the
// numbers of those behind it.
constexpr std::uint32_t nothing = 0x200B;

// Marks with which a text could turn those around it: a player's name may not.
bool TurnsOthers(std::uint32_t character) {
    return (character >= 0x202A && character <= 0x202E) || (character >= 0x2066 && character <= 0x2069);
}

// Two letters that are written as one are that one, after a filler that is to follow it.
void PutFillersBehind(std::vector<std::uint32_t>& text) {
    for (std::size_t i = 0; i + 1 < text.size(); ++i) {
        // The second step skips the filler just moved; otherwise it would be swapped on to the end
        // of the text.
        if (text[i] == FRIBIDI_CHAR_FILL) std::swap(text[i], text[i + 1]), ++i;
    }
}

}

ReadingOrder::Level ReadingOrder::Read(std::vector<std::uint32_t>& text, Start start,
                                       std::vector<Level>& levels) {
    std::ranges::replace_if(text, TurnsOthers, nothing);
    // Fillers that come with the text would look to PutFillersBehind like those that shaping
    // leaves.
    std::ranges::replace(text, std::uint32_t{FRIBIDI_CHAR_FILL}, nothing);

    const auto length = static_cast<FriBidiStrIndex>(text.size());
    std::vector<FriBidiCharType> types(text.size());
    std::vector<FriBidiBracketType> brackets(text.size());
    fribidi_get_bidi_types(text.data(), length, types.data());
    fribidi_get_bracket_types(text.data(), length, types.data(), brackets.data());
    // FriBidi writes the direction it settled on back into this, and the return value is read from
    // it.
    FriBidiParType direction = start == Start::Left ? FRIBIDI_PAR_LTR : FRIBIDI_PAR_ON;
    std::vector<FriBidiLevel> found(text.size());
    const int deepest =
        fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction, found.data());
    levels.assign(found.begin(), found.end());
    // A result of 1 means that no level is above 0. There is then nothing to join or turn, and
    // levels is already filled.
    const bool runsFromLeft = deepest <= 1; // it counts from 1
    if (runsFromLeft) return 0;

    std::vector<FriBidiArabicProp> joins(text.size());
    fribidi_get_joining_types(text.data(), length, joins.data());
    // Refines the joining types by each letter's neighbours; shaping picks the forms from the
    // result, so it must come after.
    fribidi_join_arabic(types.data(), length, found.data(), joins.data());
    fribidi_shape(FRIBIDI_FLAGS_DEFAULT | FRIBIDI_FLAGS_ARABIC, found.data(), length, joins.data(),
                  text.data());
    PutFillersBehind(text);
    return direction == FRIBIDI_PAR_RTL || direction == FRIBIDI_PAR_WRTL ? 1 : 0;
}

// From the deepest level up, each run of at least this level is turned around.
std::vector<std::size_t> ReadingOrder::FromLeft(std::span<const Level> levels) {
    std::vector<std::size_t> order(levels.size());
    std::iota(order.begin(), order.end(), std::size_t{0});
    const Level deepest = levels.empty() ? 0 : std::ranges::max(levels);
    // Levels 0 1 1 2 2 give 0 1 2 4 3 after level 2 and 0 3 4 2 1 after level 1: the number inside
    // is turned twice and reads from the left again.
    for (Level level = deepest; level > 0; --level) {
        // Looks up the level by the character's number, not by its present position, as earlier
        // turns have moved it.
        const auto isDeep = [&](std::size_t character) { return levels[character] >= level; };
        for (auto end = order.begin();;) {
            const auto first = std::find_if(end, order.end(), isDeep);
            if (first == order.end()) break;
            end = std::find_if_not(first, order.end(), isDeep);
            std::reverse(first, end);
        }
    }
    return order;
}
