#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Where the pictures of assets/pictures lie in the sheets that the build draws them into. The build writes
// it, the game reads it.
class PictureIndex {
public:
    struct Entry {
        std::string name;
        int sheet = 0;
        glm::ivec2 corner{0}; // in pixels from the sheet's upper left
        glm::ivec2 pixels{0};
        glm::vec2 size{0}; // in units of the canvas
        glm::vec4 slices{0};
    };

    std::vector<glm::ivec2> sheets; // their sizes
    std::vector<Entry> entries;     // in the order of their names

    const Entry* Find(std::string_view name) const;

    std::string Print() const;
    static std::optional<PictureIndex> Parse(const std::string& text);

    // Beside the index.
    static std::string FileOf(int sheet);
};
