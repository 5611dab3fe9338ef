/*
 * Divides UTF-8 text into what a reader sees as single letters. Beginnings decides this one
 * character after the other, remembering the character before and whether half a flag is open. End
 * runs it from the start of a letter to the start of the next, and Before and Count walk through
 * the text with End.
 */
#include "engine/text/Letters.h"

#include "engine/text/Utf8.h"

#include <algorithm>
#include <fribidi.h>

namespace {

constexpr char32_t joiner = 0x200D;

struct Range {
    char32_t first, last;

    bool Has(char32_t character) const { return character >= first && character <= last; }
};
constexpr Range flagLetters{0x1F1E6, 0x1F1FF};
constexpr Range skinTones{0x1F3FB, 0x1F3FF};
constexpr Range tags{0xE0020, 0xE007F};        // which name the region of a flag
constexpr Range koreanEndings{0x1160, 0x11FF}; // of a syllable that is written in its parts
constexpr Range joiners{0x200C, joiner};
constexpr char32_t filler = 0xFEFF; // behind two letters that are written as one
constexpr Range invisible[] = {
    {0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},   {0x115F, 0x1160},   {0x17B4, 0x17B5},
    {0x180B, 0x180E}, {0x200B, 0x200F}, {0x2028, 0x202E}, {0x2060, 0x206F},   {0x3164, 0x3164},
    {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xE0000, 0xE0FFF},
};

// Among them are the emoji, which a joiner makes one.
bool IsSymbol(char32_t character) {
    constexpr Range symbols{0x2190, 0x2BFF};
    constexpr char32_t firstOfRest = 0x1F000;
    return symbols.Has(character) || character >= firstOfRest;
}

constexpr char32_t firstMark = 0x300;

// Its marks, and what changes the emoji before it.
bool BelongsToLetterBefore(char32_t character) {
    // Nothing below this belongs to a letter before it, so Latin text is done without asking
    // FriBidi.
    if (character < firstMark) return false;
    return Letters::IsMark(character) || joiners.Has(character) || skinTones.Has(character) ||
           character == filler || tags.Has(character) || koreanEndings.Has(character);
}

}

bool Letters::Beginnings::Is(char32_t character) {
    // At the start, or behind a control character such as a line break, even a lone accent begins
    // a letter.
    const bool isFirst = before < ' ';
    const bool endsFlag = isHalfFlag && flagLetters.Has(character);
    const bool isJoined = before == joiner && IsSymbol(character);
    // Cleared by the second half, so that four flag letters in a row make two flags, not one.
    isHalfFlag = flagLetters.Has(character) && !endsFlag;
    before = character;
    return isFirst || !(endsFlag || isJoined || BelongsToLetterBefore(character));
}

std::size_t Letters::End(std::string_view text, std::size_t at) {
    if (at >= text.size()) return text.size();
    Beginnings beginnings;
    // The first character begins a letter in any case; the call only sets the state for those that
    // follow.
    beginnings.Is(Utf8::Next(text, at));
    for (std::size_t next = at; at < text.size(); at = next) {
        // Looks ahead with next while at waits before the character. For e, U+0301 and x, at moves
        // behind the accent and stays there when x begins a letter.
        if (beginnings.Is(Utf8::Next(text, next))) break;
    }
    return at;
}

// Walks from the front, since flag letters can only be paired from there. The place must not lie
// beyond the end of the text, where End stops advancing. From inside a letter it gives that
// letter's own beginning.
std::size_t Letters::Before(std::string_view text, std::size_t at) {
    std::size_t start = 0;
    for (std::size_t end = End(text, 0); end < at; end = End(text, end)) start = end;
    return start;
}

std::size_t Letters::Count(std::string_view text) {
    std::size_t count = 0;
    for (std::size_t at = 0; at < text.size(); ++count) at = End(text, at);
    return count;
}

bool Letters::IsInvisible(char32_t character) {
    return std::ranges::any_of(invisible, [=](const Range& range) { return range.Has(character); });
}

bool Letters::IsMark(char32_t character) {
    return character >= firstMark && fribidi_get_bidi_type(character) == FRIBIDI_TYPE_NSM;
}

bool Letters::IsSkinTone(char32_t character) {
    return skinTones.Has(character);
}
