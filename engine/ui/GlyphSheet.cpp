#include "engine/ui/GlyphSheet.h"

#include "engine/draw/Renderer.h"

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <utility>

namespace {

constexpr int sheetSize = 2048;

struct Key {
    const Font* font;
    char32_t letter;
    std::uint16_t quarterPixels;
    std::uint8_t blur;
    LetterLight light;

    bool operator==(const Key&) const = default;
};

struct Hash {
    std::size_t operator()(const Key& key) const {
        const int look = key.quarterPixels << 16 | key.blur << 8 | static_cast<int>(key.light);
        const std::uint64_t number = std::uint64_t{key.letter} << 32 | static_cast<std::uint32_t>(look);
        return (number ^ reinterpret_cast<std::uintptr_t>(key.font)) * 0x9E3779B97F4A7C15 >> 16;
    }
};

// Letters of about the same height stand side by side on shelves.
struct Shelf {
    int top;
    int height;
    int end = 0;
    bool isNew = true; // not all of it is on the graphics chip yet
};

struct Sheet {
    std::unordered_map<Key, GlyphSheet::Glyph, Hash> glyphs;
    std::vector<Shelf> shelves;
    std::vector<std::uint8_t> shades; // of all shelves
    std::unique_ptr<Texture> texture;
    int edition = 1;

    // As it grows, what it holds stays where it is.
    Sheet() { shades.reserve(std::size_t{sheetSize} * sheetSize); }

    void BeginAnew() {
        glyphs.clear();
        shelves.clear();
        shades.clear();
        ++edition;
        Renderer::SeeAgain(); // texts that this frame has seen already lie elsewhere
    }

    Shelf* FindShelf(glm::ivec2 size) {
        const int height = (size.y + 7) / 8 * 8;
        for (Shelf& shelf : shelves) {
            if (shelf.height == height && shelf.end + size.x <= sheetSize) return &shelf;
        }
        const int top = shelves.empty() ? 0 : shelves.back().top + shelves.back().height;
        if (top + height > sheetSize) return nullptr;
        shades.resize(std::size_t{sheetSize} * (top + height));
        return &shelves.emplace_back(Shelf{top, height});
    }

    GlyphSheet::Glyph Add(const LetterDrawing& drawing) {
        if (std::max(drawing.size.x, drawing.size.y) > sheetSize) return {}; // larger than any screen
        Shelf* shelf = FindShelf(drawing.size);
        if (!shelf) {
            BeginAnew();
            shelf = FindShelf(drawing.size);
        }
        const glm::ivec2 corner(shelf->end, shelf->top);
        shelf->end += drawing.size.x;
        for (int y = 0; y < drawing.size.y; ++y) {
            std::copy_n(&drawing.shades[static_cast<std::size_t>(drawing.size.x) * y], drawing.size.x,
                        &shades[std::size_t{sheetSize} * (corner.y + y) + corner.x]);
        }
        shelf->isNew = true;
        const glm::vec2 low = corner, high = corner + drawing.size;
        return {drawing.corner, glm::vec2(drawing.size) / glm::vec2(LetterDrawing::widening, 1),
                glm::vec4(low, high) / static_cast<float>(sheetSize)};
    }
};

Sheet& Present() {
    static auto& sheet = *new Sheet;
    return sheet;
}

}

const GlyphSheet::Glyph& GlyphSheet::Find(const Font& font, char32_t letter, int quarterPixels, int blur,
                                          LetterLight light) {
    Sheet& sheet = Present();
    const Key key{&font, letter, static_cast<std::uint16_t>(quarterPixels), static_cast<std::uint8_t>(blur),
                  light};
    const auto found = sheet.glyphs.find(key);
    if (found != sheet.glyphs.end()) return found->second;
    const LetterDrawing drawing = font.Draw(letter, quarterPixels, blur, light);
    Glyph glyph = drawing.shades.empty() ? Glyph() : sheet.Add(drawing);
    glyph.hasColors = font.HasColors(letter);
    return sheet.glyphs.emplace(key, glyph).first->second;
}

int GlyphSheet::Edition() {
    return Present().edition;
}

const Texture& GlyphSheet::Pixels() {
    Sheet& sheet = Present();
    if (!sheet.texture) {
        sheet.texture = std::make_unique<Texture>(glm::ivec2(sheetSize), Texture::Format::Shades);
    }
    for (Shelf& shelf : sheet.shelves) {
        if (!std::exchange(shelf.isNew, false)) continue;
        sheet.texture->Update({0, shelf.top}, {sheetSize, shelf.height},
                              &sheet.shades[std::size_t{sheetSize} * shelf.top]);
    }
    return *sheet.texture;
}
