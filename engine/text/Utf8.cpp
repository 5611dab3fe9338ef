/*
 * Reads and writes UTF-8 by one table of lengths, whose index is the count of bytes after the
 * first. Next decodes and Append encodes; Mend chains the two. Next moves on by at least one byte
 * even on broken input, so a loop over it ends.
 */
#include "engine/text/Utf8.h"

#include <array>

namespace {

constexpr char32_t broken = 0xFFFD;

struct Length {
    unsigned char mask; // of the first byte's bits that tell the length
    unsigned char mark; // and their value
    char32_t smallest;  // character that needs so many bytes
};
constexpr std::array lengths = {
    Length{0x80, 0x00, 0},
    Length{0xE0, 0xC0, 0x80},
    Length{0xF0, 0xE0, 0x800},
    Length{0xF8, 0xF0, 0x10000},
};

bool IsContinued(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

// Half of an emoji, as UTF-16 has them, is none.
bool IsCharacter(char32_t number) {
    return number < 0xD800 || (number > 0xDFFF && number <= 0x10FFFF);
}

}

// The position must lie inside the text, as the first byte is read unchecked.
char32_t Utf8::Next(std::string_view text, std::size_t& at) {
    const auto first = static_cast<unsigned char>(text[at++]);
    for (std::size_t more = 0; more < lengths.size(); ++more) {
        const Length& length = lengths[more];
        if ((first & length.mask) != length.mark) continue;
        // For E2 82 AC the third entry fits: 0x02 is left of the first byte, then come 0x82 and
        // 0x20AC.
        char32_t character = first & ~length.mask;
        const std::size_t end = at + more;
        for (; at < end; ++at) {
            // The position stays on the byte that does not fit, so the next call reads it as a
            // beginning.
            if (at >= text.size() || !IsContinued(text[at])) return broken;
            character = character << 6 | (static_cast<unsigned char>(text[at]) & 0x3F);
        }
        // Refuses characters written with more bytes than they need: C0 80 would be 0, which is
        // below 0x80.
        return character >= length.smallest && IsCharacter(character) ? character : broken;
    }
    // A continuing byte without a beginning, or one from 0xF8 up.
    return broken;
}

std::string Utf8::Mend(std::string_view text) {
    std::string whole;
    whole.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) Append(whole, Next(text, at));
    return whole;
}

void Utf8::Append(std::string& text, char32_t character) {
    // Searches from the longest form down to the first whose smallest character is not above this
    // one.
    std::size_t more = lengths.size() - 1;
    while (more > 0 && character < lengths[more].smallest) --more;
    text += static_cast<char>(lengths[more].mark | character >> (6 * more));
    while (more-- > 0) text += static_cast<char>(0x80 | (character >> (6 * more) & 0x3F));
}
