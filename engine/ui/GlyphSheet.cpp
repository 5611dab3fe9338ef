/*
 * Keeps drawn letters side by side on one square sheet, so that they share a texture. Find looks a
 * letter up by font, size, blur and light, and draws and places it if it isn't there; Pixels hands
 * the letters added since its last call to the texture. When a new one finds no room, the sheet
 * starts over empty and its edition rises, so places taken from an earlier edition no longer hold.
 */
#include "engine/ui/GlyphSheet.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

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
        // Size, blur and light get bits of their own: 96, 2 and 1 give 96 * 65536 + 2 * 256 + 1.
        // The unsigned cast below keeps a size from 32768 up from spreading its sign over the
        // letter's half.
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
};

struct NewGlyph {
    glm::ivec2 corner;
    LetterDrawing drawing;
};

struct Sheet {
    std::unordered_map<Key, GlyphSheet::Glyph, Hash> glyphs;
    std::vector<Shelf> shelves;
    std::vector<NewGlyph> fresh; // not on the graphics chip yet
    std::unique_ptr<Texture> texture;
    int edition = 1;

    void BeginAnew() {
        glyphs.clear();
        shelves.clear();
        fresh.clear();
        ++edition;
        Screen::Outdate();
        Renderer::SeeAgain(); // texts that this frame has seen already lie elsewhere
    }

    Shelf* FindShelf(glm::ivec2 size) {
        // Rounded up to eights, so that heights from 17 to 24 share shelves of 24.
        const int height = (size.y + 7) / 8 * 8;
        for (Shelf& shelf : shelves) {
            if (shelf.height == height && shelf.end + size.x <= sheetSize) return &shelf;
        }
        const int top = shelves.empty() ? 0 : shelves.back().top + shelves.back().height;
        if (top + height > sheetSize) return nullptr;
        return &shelves.emplace_back(Shelf{top, height});
    }

    // What lies around it on the sheet is never seen: its outermost pixels are clear, and are left out by
    // half.
    GlyphSheet::Glyph Add(LetterDrawing drawing) {
        if (std::max(drawing.size.x, drawing.size.y) > sheetSize) return {}; // larger than any screen
        Shelf* shelf = FindShelf(drawing.size);
        if (!shelf) {
            BeginAnew();
            // This can't fail on the empty sheet: no drawing is larger than 2048 here, and
            // rounding to eights stays within that.
            shelf = FindShelf(drawing.size);
        }
        constexpr glm::vec2 pixel(1.0f / LetterDrawing::widening, 1); // on the screen
        const glm::vec2 low(shelf->end, shelf->top), size(drawing.size);
        // Half a shade is cut from each side, and two columns make one pixel: a drawing of 20 by
        // 30 is shown as 9.5 by 29.
        const GlyphSheet::Glyph glyph{drawing.corner + pixel / 2.0f, (size - 1.0f) * pixel,
                                      glm::vec4(low + 0.5f, low + size - 0.5f) /
                                          static_cast<float>(sheetSize)};
        fresh.push_back({{shelf->end, shelf->top}, std::move(drawing)});
        // The drawing was moved from, so its width is read where it lies now.
        shelf->end += fresh.back().drawing.size.x;
        return glyph;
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
    LetterDrawing drawing = font.Draw(letter, quarterPixels, blur, light);
    // Add may clear the map, so the glyph is entered only afterwards. An empty drawing is entered
    // too, without taking room, and isn't drawn again at the next call.
    Glyph glyph = drawing.shades.empty() ? Glyph() : sheet.Add(std::move(drawing));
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
    if (sheet.fresh.empty()) return *sheet.texture;
    std::vector<Texture::Part> parts;
    for (const NewGlyph& glyph : sheet.fresh) {
        parts.push_back({glyph.corner, glyph.drawing.size, glyph.drawing.shades.data()});
    }
    sheet.texture->Add(parts);
    // The parts point into these drawings, which must therefore outlive the call above.
    sheet.fresh.clear();
    return *sheet.texture;
}
