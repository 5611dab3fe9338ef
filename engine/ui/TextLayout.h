#pragma once
#include "engine/scene/Place.h"
#include "engine/ui/TextContent.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Font;

// Where each character of a text stands in a rectangle, whose lower left is at 0.
class TextLayout {
public:
    // A direction without room gives the text all the room it wants. Does nothing if it was arranged so
    // already.
    void Arrange(const TextContent& content, glm::vec2 room);
    int Version() const { return version; } // grows whenever it is arranged anew

    struct Character {
        char32_t code;
        std::uint32_t index;    // of its first byte in the text
        std::uint32_t color;    // as 0xRRGGBB, or noColor for the text's own
        std::int16_t link;      // or -1
        std::uint8_t level = 0; // of the order in which it is read: odd if that is from the right
        bool mayBeginLine = false;
        float width = 0;    // with the gap after it, in sizes
        glm::vec2 start{0}; // on its line's baseline
    };
    static constexpr std::uint32_t noColor = ~0u;

    // Those that there was room for, spaces included.
    std::span<const Character> Characters() const { return characters; }
    const ::Font& Font() const { return *font; }
    float Size() const { return size; } // of the characters, perhaps after shrinking
    int LineCount() const { return static_cast<int>(lines.size()); }
    glm::vec2 Extent() const; // of all lines together

    // Where the character with this byte stands, from the top of its line to the next. The end of the text,
    // and what had no room, has a place without a width.
    Rect CharacterPlace(std::size_t index) const;
    // The line, without a width, where the character with this byte begins for who reads it.
    Rect CaretPlace(std::size_t index) const;
    // The byte before which somebody who touches this point wants to type.
    std::size_t CharacterAt(glm::vec2 point) const;
    // The name of the link there, empty if there is none.
    std::string_view LinkAt(glm::vec2 point) const;

private:
    struct Line {
        std::size_t first;
        std::size_t end;
        float width = 0; // in sizes, without spaces at its end
    };

    void Read();
    bool ReadTag(std::string_view tag);
    void Add(char32_t code, std::size_t index);
    void ReadScripts();
    void Fit();
    bool FitInto(int mostLines);
    void Cut(int mostLines);
    void Break(float widest, bool breaksWords = false);
    void Balance();
    std::size_t EndOfLine(std::size_t first, float widest, bool breaksWords) const;
    int LinesInRoom() const;
    float WidthOfRoom() const;
    float WidthOf(std::size_t first, std::size_t end) const;
    void Place();
    void PlaceBothWays(const Line& line);
    const Character* Find(std::size_t index) const;
    static bool IsFromRight(const Character& character) { return character.level % 2 != 0; }
    float BeginningOf(const Character& character) const; // for who reads it
    float EndOf(const Character& character) const;
    float LineStep() const { return size * asked.style.lineHeight; }
    const Line& LineAt(float y) const;

    TextContent asked;
    glm::vec2 room{-1};
    int version = 0;

    const ::Font* font = nullptr;
    std::vector<Character> characters;
    std::vector<std::string> links;
    int writtenLines = 1;
    bool isCut = false;        // some characters are gone: the text has to be read anew
    bool hasScripts = false;   // with letters of several characters, or such that run from the right
    bool runsBothWays = false; // some of it runs from the right
    bool beginsRight = false;  // all of it does, but for what lies in it

    float size = 0;
    std::vector<Line> lines;
    float firstBaseline = 0;
    glm::vec2 end{0}; // where typing goes on

    std::vector<std::uint32_t> openColors; // while it is read
    std::int16_t openLink = -1;
};
