#include "engine/ui/Font.h"

#include "engine/text/Letters.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>
#include <memory>

namespace {

constexpr float unknown = std::numeric_limits<float>::quiet_NaN(); // not measured yet

constexpr std::string_view inPlaceOfMissing = "Lato-Medium";

// What the game's own fonts lack, from the first of these that has it.
struct StandIn {
    std::string_view plain;
    std::string_view bold; // if there is none, the plain one is drawn bolder
    float scale = 1;       // so that its letters are as large as those beside them
    float lift = 0;        // so that they don't hang into what lies below
};
constexpr StandIn standIns[] = {
    {"Lato-Medium", "Lato-Bold"}, // Russian and Greek
    {"NotoSansArabic-Regular", "NotoSansArabic-Bold", 0.94f, 0.1f},
    {"NotoSansHebrew-Regular", "NotoSansHebrew-Bold"},
    {"NotoSansThai-Regular", "NotoSansThai-Bold"},
    {"DroidSansFallback"}, // Chinese, Japanese and Korean
    {"NotoColorEmoji"},
    {"NotoSansJavanese"}, // the curled brackets around many a name
    {"Symbola"},          // stars, arrows, and letters that are written like these
};

// Letters of several characters have numbers after those of all characters.
constexpr char32_t firstJoined = 0x110000;
constexpr std::size_t mostCharacters = 8; // of a letter, as in the emoji of a family
constexpr int mostMarks = 3;              // more pile up for fun, and reach into the row above

std::vector<std::u32string>& JoinedLetters() {
    static auto& letters = *new std::vector<std::u32string>;
    return letters;
}

std::u32string_view CharactersOf(const char32_t& letter) {
    if (letter < firstJoined) return {&letter, 1};
    return JoinedLetters()[letter - firstJoined];
}

bool IsInvisible(std::u32string_view letter) {
    return letter.size() == 1 && Letters::IsInvisible(letter.front());
}

}

Font::Font(std::string_view name)
    : file(&FontFile::Named(name)),
      isBold(!name.ends_with("-Medium")),
      plainWidths(plainCharacters, unknown),
      plainKernings(plainCharacters * plainCharacters, unknown) {
    if (!*file) file = &FontFile::Named(inPlaceOfMissing);
}

const Font& Font::Named(std::string_view name) {
    static auto& fonts = *new std::map<std::string, std::unique_ptr<const Font>, std::less<>>;
    const auto found = fonts.find(name);
    if (found != fonts.end()) return *found->second;
    return *fonts.emplace(name, new Font(name)).first->second;
}

// All emoji have the same skin, and a mark that asks for an emoji in colours is granted anyway.
char32_t Font::Join(std::u32string_view characters) {
    std::u32string letter(characters.substr(0, 1));
    int marks = 0;
    for (const char32_t character : characters.substr(1, mostCharacters)) {
        constexpr char32_t joiner = 0x200D;
        const bool changesNothing = Letters::IsInvisible(character) && character != joiner;
        if (changesNothing || Letters::IsSkinTone(character)) continue;
        if (!Letters::IsMark(character) || ++marks <= mostMarks) letter += character;
    }
    if (letter.size() == 1) return letter.front();
    static auto& known = *new std::map<std::u32string, char32_t, std::less<>>;
    const auto [found, isNew] = known.try_emplace(letter, firstJoined + JoinedLetters().size());
    if (isNew) JoinedLetters().push_back(letter);
    return found->second;
}

Font::Shower Font::ShowerOf(std::u32string_view letter) const {
    const auto isShownBy = [&](const FontFile& shower) {
        return std::ranges::all_of(letter, [&](char32_t character) {
            return shower.Has(character) || Letters::IsInvisible(character);
        });
    };
    if (isShownBy(*file)) return {file};
    for (const StandIn& standIn : standIns) {
        const bool hasBold = !standIn.bold.empty();
        const FontFile& shower = FontFile::Named(isBold && hasBold ? standIn.bold : standIn.plain);
        if (isShownBy(shower)) return {&shower, standIn.scale, standIn.lift, isBold && !hasBold};
    }
    return letter.size() > 1 ? ShowerOf(letter.substr(0, 1)) : Shower{file};
}

float Font::Width(char32_t letter) const {
    float& width =
        letter < plainCharacters ? plainWidths[letter] : widths.try_emplace(letter, unknown).first->second;
    if (std::isnan(width)) width = Measure(CharactersOf(letter));
    return width;
}

float Font::Measure(std::u32string_view letter) const {
    if (IsInvisible(letter)) return 0;
    const Shower shower = ShowerOf(letter);
    return shower.file->Width(letter) * shower.scale;
}

float Font::Kerning(char32_t left, char32_t right) const {
    const bool isPlain = left < plainCharacters && right < plainCharacters;
    float& kerning = isPlain ? plainKernings[left * plainCharacters + right]
                             : kernings.try_emplace(std::uint64_t{left} << 32 | right, unknown).first->second;
    if (std::isnan(kerning)) {
        const bool isOwn = file->Has(left) && file->Has(right);
        kerning = isOwn ? file->Kerning(left, right) : 0;
    }
    return kerning;
}

LetterDrawing Font::Draw(char32_t letter, int quarterPixels, int blur, LetterLight light) const {
    const std::u32string_view characters = CharactersOf(letter);
    if (IsInvisible(characters)) return {};
    const Shower shower = ShowerOf(characters);
    const auto size = static_cast<float>(quarterPixels);
    const int ownSize = static_cast<int>(std::lround(size * shower.scale));
    LetterDrawing drawing = shower.file->Draw(characters, {ownSize, blur, shower.isBolder, light});
    drawing.corner.y += std::round(size / 4 * shower.lift);
    return drawing;
}

bool Font::HasColors(char32_t letter) const {
    return ShowerOf(CharactersOf(letter)).file->HasColors();
}
