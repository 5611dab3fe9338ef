#pragma once
#include "engine/scene/Place.h"
#include "engine/ui/TextStyle.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

// Places the characters of a text in a rectangle: lines, sizes, colours and links.
class TextLayout {
public:
    enum class Across : std::uint8_t { Left, Center, Right };
    enum class Upright : std::uint8_t { Top, Middle, Bottom };

    struct Request {
        std::string text;
        TextStyle style;
        glm::vec2 room{0}; // 0: as much as it wants
        Across align = Across::Center;
        Upright vertical = Upright::Middle;
        bool wraps = false;
        bool isPlain = false;

        bool operator==(const Request&) const = default;
    };

    struct Character {
        char32_t code;
        std::uint32_t index; // of its first byte in the text
        glm::vec2 start;     // where it begins on its line's baseline
        float width;
        std::uint32_t color; // as 0xRRGGBB, or noColor for the text's own
        std::int32_t link;   // or -1
    };
    static constexpr std::uint32_t noColor = ~0u;
};
