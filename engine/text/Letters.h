#pragma once
#include <cstddef>
#include <string_view>

// What a reader takes for one letter can be several characters: a letter and its accent, a flag, the emoji of
// a family. Whoever shortens or erases a text keeps them together.
namespace Letters {

// Tells of each character in turn whether a letter begins with it.
class Beginnings {
public:
    bool Is(char32_t character);

private:
    char32_t before = 0;
    bool isHalfFlag = false; // which two letters make together
};

// Where the letter that begins at this byte ends.
std::size_t End(std::string_view text, std::size_t at);

// Where the letter before this place begins.
std::size_t Before(std::string_view text, std::size_t at);

std::size_t Count(std::string_view text);

// Whether a text of such characters has one for each letter and runs from the left, as in Latin, Greek,
// Russian and Chinese. What changes or joins others is not plain, and Arabic and Hebrew are not.
constexpr bool IsPlain(char32_t character) {
    constexpr struct {
        char32_t first, end;
    } others[] = {{0x370, 0x483},   {0x48A, 0x590},   {0x1E00, 0x200B}, {0x2010, 0x2028},
                  {0x2100, 0x302A}, {0x3041, 0x3099}, {0x30A0, 0xA000}, {0xAC00, 0xD800}};
    if (character < 0x300) return true;
    for (const auto& [first, end] : others) {
        if (character >= first && character < end) return true;
    }
    return false;
}

// Joiners, marks of direction and the like: they take no room.
bool IsInvisible(char32_t character);

// Accents, and vowels over and under a consonant.
bool IsMark(char32_t character);

// The shades of an emoji's skin.
bool IsSkinTone(char32_t character);

}
