/*
 * Turns a text into placed characters. Arrange reads tags and letters into characters, fits them
 * into lines by shrinking, breaking and at last cutting, and gives each character a start; the
 * questions about places and links then work on that result. Widths are kept in units of the font
 * size and multiplied by it only when placed, so trying another size needs no new measuring.
 * Places grow to the right and upward from the lower left of the room, and a character's index is
 * its first byte in the text.
 */
#include "engine/ui/TextLayout.h"

#include "engine/draw/Color.h"
#include "engine/text/Letters.h"
#include "engine/text/ReadingOrder.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Font.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace {

// How far a text shrinks before it takes another line.
constexpr float smallestShare = 0.75f;
constexpr float smallestSize = 28;
constexpr float smallestShareOfNumber = 0.5f; // of which nobody may see a part

constexpr char32_t ellipsis = U'…';
constexpr float balanceStep = 0.25f; // in sizes
constexpr float tolerance = 0.001f;  // in sizes, for what was made to fit exactly

constexpr int anyNumber = std::numeric_limits<int>::max();

bool IsSpace(char32_t code) {
    return code == ' ' || code == '\n';
}
bool IsDigit(char32_t code) {
    return code >= '0' && code <= '9';
}

bool IsOneWord(const std::vector<TextLayout::Character>& characters) {
    return !characters.empty() && std::ranges::none_of(characters, &IsSpace, &TextLayout::Character::code);
}

// Chinese and Japanese have no blanks: nearly each character is a word.
constexpr char32_t firstWord = 0x3000;
bool IsWord(char32_t code) {
    return (code >= firstWord && code < 0xA000) || (code >= 0xF900 && code < 0xFB00) ||
           (code >= 0xFF00 && code < 0xFFE0) || (code >= 0x20000 && code < 0x40000);
}
bool AreWords(char32_t before, char32_t code) {
    constexpr std::u32string_view neverLast = U"([{（［｛「『【〈《〔";
    constexpr std::u32string_view neverFirst =
        U")]}.,:;!?%…）］｝」』】〉》〕、。，．・：；！？ーぁぃぅぇぉっゃゅょァィゥェォッャュョ々";
    return (IsWord(before) || IsWord(code)) && neverLast.find(before) == neverLast.npos &&
           neverFirst.find(code) == neverFirst.npos;
}

// Whether a new line may begin between two characters.
bool MayBreak(char32_t before, char32_t code) {
    if (code == ' ') return false;
    const bool isPlain = before < firstWord && code < firstWord;
    return before == ' ' || before == '-' || before == '/' || (!isPlain && AreWords(before, code));
}

// The rest of a tag that begins like this: "terms" of "link=terms" or "link=\"terms\"".
bool TakeValue(std::string_view tag, std::string_view start, std::string_view& value) {
    if (!tag.starts_with(start)) return false;
    value = tag.substr(start.size());
    if (value.size() > 1 && value.front() == '"' && value.back() == '"')
        value = value.substr(1, value.size() - 2);
    return true;
}

std::uint32_t Pack(const Color& color) {
    const auto byte = [](float part) { return static_cast<std::uint32_t>(std::lround(part * 255)); };
    // Opacity is dropped: 1, 0.5, 0 becomes 255, 128, 0, which is 0xFF8000.
    return byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

}

void TextLayout::Arrange(const TextContent& content, glm::vec2 newRoom) {
    // The version stays as it is, which tells a caller that what it drew still holds.
    if (content == asked && newRoom == room) return;
    // What was read is used again if only the size, the room or the alignment changed. After a cut
    // it cannot be, since characters are lost.
    const bool isWhole = !isCut && !runsBothWays; // lines change the levels of the blanks at their ends
    const bool isRead = font && isWhole && content.text == asked.text && content.isPlain == asked.isPlain &&
                        content.style.font == asked.style.font;
    asked = content;
    room = newRoom;
    if (!isRead) Read();
    Fit();
    Place();
    ++version;
}

// --- Reading

void TextLayout::Read() {
    font = &Font::Named(asked.style.font);
    isCut = hasScripts = runsBothWays = beginsRight = false;
    writtenLines = 1;
    characters.clear();
    links.clear();
    openColors.clear();
    openLink = -1;
    const std::string_view text = asked.text;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t end = asked.isPlain || text[at] != '<' ? text.npos : text.find('>', at);
        if (end != text.npos && ReadTag(text.substr(at + 1, end - at - 1))) {
            at = end + 1;
            continue;
        }
        const std::size_t index = at;
        Add(Utf8::Next(text, at), index);
    }
    if (hasScripts) ReadScripts();
}

// What is no tag is text: "a < b".
bool TextLayout::ReadTag(std::string_view tag) {
    std::string_view value;
    if (TakeValue(tag, "color=", value)) {
        Color color;
        const bool isColor = ParseValue(value, color);
        // An unreadable colour is pushed as well, so that its end tag takes off this entry and not
        // the colour around it.
        openColors.push_back(isColor ? Pack(color) : noColor);
    } else if (tag == "/color") {
        if (!openColors.empty()) openColors.pop_back();
    } else if (TakeValue(tag, "link=", value)) {
        openLink = static_cast<std::int16_t>(links.size());
        links.emplace_back(value);
    } else if (tag == "/link") {
        openLink = -1;
    } else {
        return false;
    }
    return true;
}

void TextLayout::Add(char32_t code, std::size_t index) {
    if (code == '\n') ++writtenLines;
    // From the first such letter on nothing is measured here, since ReadScripts joins letters and
    // measures them all again; hence this comes before the line below.
    if (!Letters::IsPlain(code)) hasScripts = true;
    Character* before = characters.empty() || hasScripts ? nullptr : &characters.back();
    // Kerning belongs to the character before: with 0.6 for A and -0.05 between A and V, A becomes
    // 0.55 wide and V keeps its own width.
    if (before) before->width += font->Kerning(before->code, code);
    characters.push_back(
        {code, static_cast<std::uint32_t>(index), openColors.empty() ? noColor : openColors.back(), openLink,
         0, before && MayBreak(before->code, code), code == '\n' || hasScripts ? 0 : font->Width(code)});
}

// Finds out what runs from the right. What a reader takes for one letter becomes one character.
void TextLayout::ReadScripts() {
    std::vector<std::uint32_t> codes;
    for (const Character& character : characters) codes.push_back(character.code);
    std::vector<ReadingOrder::Level> levels;
    // The game's own texts run from the left, whatever name stands in them.
    const auto start = asked.isPlain ? ReadingOrder::Start::AsFirstLetter : ReadingOrder::Start::Left;
    beginsRight = ReadingOrder::Read(codes, start, levels) > 0;
    runsBothWays = std::ranges::max(levels) > 0;

    Letters::Beginnings beginnings;
    beginnings.Is(codes.front());
    std::size_t count = 0;
    for (std::size_t i = 0; i < codes.size(); ++count) {
        // Written over in place, which works because count never passes i. An e with a combining
        // accent behind it becomes one character with the index of the e.
        characters[count] = characters[i];
        characters[count].level = levels[i];
        std::u32string letter(1, codes[i]);
        while (++i < codes.size() && !beginnings.Is(codes[i])) letter += codes[i];
        characters[count].code = Font::Join(letter);
    }
    characters.resize(count);
    for (std::size_t i = 0; i < count; ++i) {
        const char32_t code = characters[i].code;
        characters[i].width = code == '\n' ? 0 : font->Width(code);
        if (i == 0) continue;
        Character& before = characters[i - 1];
        before.width += font->Kerning(before.code, code);
        characters[i].mayBeginLine = MayBreak(before.code, code);
    }
}

// --- Lines

void TextLayout::Fit() {
    // A text of one written line is first shrunk on that line and only then tried on two, from
    // full size again. One word gets no further line, and a wrapping text may take any number at
    // once.
    const int mostLines = asked.wraps ? anyNumber : IsOneWord(characters) ? 1 : writtenLines + 1;
    if ((!asked.wraps && FitInto(writtenLines)) || FitInto(mostLines)) {
        if (asked.align == Across::Center) Balance();
    } else {
        Cut(mostLines);
    }
}

// Shrinks it as far as it may, until it needs no more lines than these and than there is room for.
bool TextLayout::FitInto(int mostLines) {
    const float wanted = asked.style.size;
    const bool isNumber = IsOneWord(characters) && IsDigit(characters.front().code); // such as "128.45K"
    // A size of 40 goes down to 30, 32 to 28 and 20 not at all; a number of 40 goes down to 20.
    const float smallest = isNumber ? wanted * smallestShareOfNumber
                                    : std::min(wanted, std::max(wanted * smallestShare, smallestSize));
    // The last step lands exactly on the smallest size, so the comparison below ends the loop.
    // Each size needs its own breaking, since the room in sizes grows as the text shrinks.
    for (size = wanted;; size = std::max(size - 1, smallest)) {
        Break(WidthOfRoom());
        // Break leaves a word that is too long whole, so the widths have to be checked too.
        const bool isNarrow =
            std::ranges::all_of(lines, [&](const Line& line) { return line.width <= WidthOfRoom(); });
        if (isNarrow && LineCount() <= std::min(mostLines, LinesInRoom())) return true;
        if (size == smallest) return false;
    }
}

// There is always room for one.
int TextLayout::LinesInRoom() const {
    if (room.y <= 0) return anyNumber;
    // The first line needs only the size, each further one a whole step: with a size of 30, a step
    // of 36 and a room of 102, (102 - 30) / 36 = 2, which makes 3 lines.
    return 1 + std::max(0, static_cast<int>((room.y - size) / LineStep() + tolerance));
}

float TextLayout::WidthOfRoom() const {
    return room.x > 0 ? room.x / size + tolerance : std::numeric_limits<float>::max();
}

float TextLayout::WidthOf(std::size_t first, std::size_t end) const {
    while (end > first && IsSpace(characters[end - 1].code)) --end;
    float width = 0;
    for (std::size_t i = first; i < end; ++i) width += characters[i].width;
    return width;
}

void TextLayout::Break(float widest, bool breaksWords) {
    lines.clear();
    for (std::size_t first = 0, end = 0;; first = end) {
        end = EndOfLine(first, widest, breaksWords);
        // Comes at least once, so an empty text has one empty line and LineAt and Place find one.
        lines.push_back({first, end, WidthOf(first, end)});
        if (end == characters.size()) break;
    }
    const bool hasNewLine = !characters.empty() && characters.back().code == '\n';
    if (hasNewLine) lines.push_back({characters.size(), characters.size()});
}

// Makes the lines about equally long, so that no single word is left for the last one.
void TextLayout::Balance() {
    if (lines.size() < 2) return;
    const std::size_t count = lines.size();
    float tooNarrow = 0;
    float enough = std::ranges::max(lines, {}, &Line::width).width;
    // Halves the gap between a width that needs more lines and one that keeps their number, until
    // it is at most a quarter of a size.
    while (enough - tooNarrow > balanceStep) {
        const float widest = (tooNarrow + enough) / 2;
        Break(widest);
        (lines.size() > count ? tooNarrow : enough) = widest;
    }
    // The last width tried may have been one that was too narrow.
    Break(enough);
}

// As many words as there is room for. One that is too long for any line stays whole, unless words may be
// broken.
std::size_t TextLayout::EndOfLine(std::size_t first, float widest, bool breaksWords) const {
    float width = 0;
    std::size_t word = first;
    for (std::size_t i = first; i < characters.size(); ++i) {
        const char32_t code = characters[i].code;
        if (code == '\n') return i + 1;
        if (characters[i].mayBeginLine) word = i;
        width += characters[i].width;
        // A blank may hang over the edge, as WidthOf leaves it out at a line's end.
        if (code == ' ' || width <= widest) continue;
        if (word > first) return word;
        // At least one character is taken, or Break would never come to an end.
        if (breaksWords && i > first) return i;
    }
    return characters.size();
}

// Leaves out what there is no room for, with an ellipsis in its place.
void TextLayout::Cut(int mostLines) {
    Break(WidthOfRoom(), true);
    const auto most = static_cast<std::size_t>(std::min(mostLines, LinesInRoom()));
    if (lines.size() <= most) return;

    lines.resize(most);
    Line& last = lines.back();
    const float dots = font->Width(ellipsis);
    const auto hasRoom = [&](std::size_t end) { return WidthOf(last.first, end) + dots <= WidthOfRoom(); };
    std::size_t end = last.first;
    while (end < characters.size() && characters[end].code != '\n' && hasRoom(end + 1)) ++end;
    while (end > last.first && characters[end - 1].code == ' ') --end;
    // The ellipsis takes over this character and its index; places asked for behind it are then
    // found at the end of the text.
    Character& replaced = characters[end];
    replaced.code = ellipsis;
    replaced.width = dots;
    characters.resize(end + 1);
    last.end = characters.size();
    last.width = WidthOf(last.first, last.end);
    isCut = true;
}

// --- Places

// Capitals stand in the middle of their line.
void TextLayout::Place() {
    constexpr float shares[] = {0, 0.5f, 1, 0}; // of the free room, by the enumerations' values
    const float highest = shares[static_cast<int>(asked.vertical)];
    const float leftmost = shares[static_cast<int>(asked.align)];
    const float free = room.y - LineStep() * static_cast<float>(lines.size());
    // With a room of 100, one line with a step of 40 and capitals 21 high, the middle gives 100 -
    // 30 - 30.5 = 39.5: the capitals reach from 39.5 to 60.5, around 50.
    firstBaseline = room.y - free * highest - (LineStep() + font->CapitalHeight() * size) / 2;
    end.y = firstBaseline;
    for (const Line& line : lines) {
        end.x = (room.x - line.width * size) * leftmost;
        if (runsBothWays) {
            PlaceBothWays(line);
        } else {
            for (std::size_t i = line.first; i < line.end; ++i) {
                characters[i].start = end;
                end.x += characters[i].width * size;
            }
        }
        if (&line != &lines.back()) end.y -= LineStep();
    }
}

// Spaces at its end take no room, on whichever side that is.
void TextLayout::PlaceBothWays(const Line& line) {
    const auto inLine = std::span(characters).subspan(line.first, line.end - line.first);
    for (std::size_t i = inLine.size(); i > 0 && IsSpace(inLine[i - 1].code); --i) {
        // With the level of the whole text the blanks go to the line's far end. From the right
        // that is the left side, so the start moves left by their width and the visible letters
        // keep their place.
        inLine[i - 1].level = beginsRight ? 1 : 0;
        if (beginsRight) end.x -= inLine[i - 1].width * size;
    }
    std::vector<ReadingOrder::Level> levels;
    for (const Character& character : inLine) levels.push_back(character.level);
    for (const std::size_t i : ReadingOrder::FromLeft(levels)) {
        inLine[i].start = end;
        end.x += inLine[i].width * size;
    }
    // The caret goes where the last character ends in reading order, which may be in the middle of
    // the line.
    if (!inLine.empty()) end.x = EndOf(inLine.back());
}

glm::vec2 TextLayout::Extent() const {
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    return {width * size, LineStep() * static_cast<float>(lines.size())};
}

// What lies above the first line or below the last counts to them.
const TextLayout::Line& TextLayout::LineAt(float y) const {
    // Counted from the middle of the first line's capitals, with half a line added: with that
    // middle at 50 and a step of 40, a y of 25 gives 25 / 40 + 0.5 = 1.125, the second line.
    const float fromTop = (firstBaseline + font->CapitalHeight() * size / 2 - y) / LineStep() + 0.5f;
    return lines[static_cast<std::size_t>(std::clamp(static_cast<int>(fromTop), 0, LineCount() - 1))];
}

// Null behind the last one.
const TextLayout::Character* TextLayout::Find(std::size_t index) const {
    // An index inside a tag or a joined letter leads to the next character: 0 in "<color=red>a"
    // finds the a at 11.
    const auto found = std::ranges::lower_bound(characters, index, {}, &Character::index);
    return found == characters.end() ? nullptr : &*found;
}

Rect TextLayout::CharacterPlace(std::size_t index) const {
    const Character* character = Find(index);
    const glm::vec2 start = character ? character->start : end;
    const float below = (LineStep() - font->CapitalHeight() * size) / 2;
    return {start - glm::vec2(0, below), {character ? character->width * size : 0, LineStep()}};
}

Rect TextLayout::CaretPlace(std::size_t index) const {
    const Rect place = CharacterPlace(index);
    const Character* character = Find(index);
    return {{character ? BeginningOf(*character) : end.x, place.min.y}, {0, place.size.y}};
}

float TextLayout::BeginningOf(const Character& character) const {
    return character.start.x + (IsFromRight(character) ? character.width * size : 0);
}

float TextLayout::EndOf(const Character& character) const {
    return character.start.x + (IsFromRight(character) ? 0 : character.width * size);
}

// The blank on the right of a line belongs to its end, wherever that is.
std::size_t TextLayout::CharacterAt(glm::vec2 point) const {
    const Line& line = LineAt(point.y);
    std::size_t nearest = line.end < characters.size() ? characters[line.end].index : asked.text.size();
    if (line.first == line.end) return nearest;
    const Character& last = characters[line.end - 1];
    // Behind the new line would already be the next line, so the caret stays before it.
    if (last.code == '\n') nearest = last.index;
    if (beginsRight && point.x > BeginningOf(characters[line.first])) return nearest;
    float distance = std::abs(point.x - EndOf(last));
    // From the end backward, so that of two equally near the earlier one wins. With beginnings at
    // 0, 10 and 20 and an end at 30, a point at 14 gives the second character.
    for (std::size_t i = line.end; i-- > line.first;) {
        const float other = std::abs(point.x - BeginningOf(characters[i]));
        if (other > distance) continue;
        distance = other;
        nearest = characters[i].index;
    }
    return nearest;
}

std::string_view TextLayout::LinkAt(glm::vec2 point) const {
    for (const Character& character : characters) {
        if (character.link >= 0 && CharacterPlace(character.index).Contains(point))
            return links[character.link];
    }
    return {};
}
