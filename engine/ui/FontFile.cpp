#include "engine/ui/FontFile.h"

#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "engine/text/Utf8.h"

#include <SDL_ttf.h>
#include <algorithm>
#include <cmath>
#include <cstddef>
#include <fcntl.h>
#include <filesystem>
#include <glm/common.hpp>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <sys/mman.h>
#include <unistd.h>

namespace {

constexpr int widening = LetterDrawing::widening;

// Widths are taken from characters of this size, where rounding to pixels does no harm.
constexpr int measuredPixels = 1000;

// With this size in points, a resolution in dots per inch is a size in quarters of a pixel.
constexpr int points = 18;

// Emoji are pictures of one size. They stand around the middle of the capitals, a little higher than these.
constexpr float emojiPixels = 109;
constexpr float emojiScale = 0.86f;

// In these fonts marks find their places only if the script is named.
constexpr std::pair<std::string_view, const char*> scripts[] = {
    {"NotoSansArabic", "Arab"},
    {"NotoSansHebrew", "Hebr"},
    {"NotoSansThai", "Thai"},
};

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

// For as long as the program runs. Only what is needed of them comes into memory, and stays.
std::span<const std::byte> BytesOf(const std::filesystem::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    const auto size = static_cast<std::size_t>(lseek(file, 0, SEEK_END));
    const void* bytes = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
    close(file);
    if (bytes == MAP_FAILED) return {};
    return {static_cast<const std::byte*>(bytes), size};
}

// Read from its file, each letter would be looked up there for its width, its look and each neighbour.
TTF_Font* Open(std::string_view name) {
    if (!TTF_WasInit() && TTF_Init() != 0) return nullptr;
    const auto path = Files::ResourceFolder() / "fonts" / (std::string(name) + ".ttf");
    const std::span bytes = BytesOf(path);
    SDL_RWops* memory = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    TTF_Font* file = memory ? TTF_OpenFontRW(memory, 1, points) : nullptr;
    if (!file) {
        Log::Error("There is no font {}", path.string());
        return nullptr;
    }
    TTF_SetFontHinting(file, TTF_HINTING_NONE);
    for (const auto& [font, script] : scripts) {
        if (name.starts_with(font)) TTF_SetFontScriptName(file, script);
    }
    return file;
}

// Without marks that the font lacks: the letter is seen even so.
std::string Write(TTF_Font* file, std::u32string_view letter) {
    std::string text;
    for (const char32_t character : letter) {
        if (text.empty() || TTF_GlyphIsProvided32(file, character)) Utf8::Append(text, character);
    }
    return text;
}

// Shades with a number of columns to a row.
struct Raster {
    glm::ivec2 size{0};
    std::vector<std::uint8_t> shades;

    explicit Raster(glm::ivec2 size) : size(size), shades(static_cast<std::size_t>(size.x) * size.y) {}
    std::uint8_t& At(int x, int y) { return shades[static_cast<std::size_t>(y) * size.x + x]; }
};

// The weights of a bell curve around a shade.
std::vector<float> Bell(float sigma) {
    const int reach = static_cast<int>(std::ceil(2 * sigma));
    std::vector<float> weights;
    float sum = 0;
    for (int i = -reach; i <= reach; ++i) {
        weights.push_back(std::exp(-0.5f * static_cast<float>(i * i) / (sigma * sigma)));
        sum += weights.back();
    }
    for (float& weight : weights) weight /= sum;
    return weights;
}

// Each shade becomes a mean of those around it, in rows or in columns. All of a row take their share of a
// neighbour before the next one: a large word with its shadow has a million shades, and processors add many
// at once.
void Smooth(Raster& raster, int direction, const std::vector<float>& weights) {
    const Raster from = raster;
    const glm::ivec2 size = raster.size;
    const int reach = static_cast<int>(weights.size() / 2);
    std::vector<float> sums(static_cast<std::size_t>(size.x));
    for (int y = 0; y < size.y; ++y) {
        std::ranges::fill(sums, 0.5f);
        for (int i = -reach; i <= reach; ++i) {
            const int row = direction == 0 ? y : y + i, aside = direction == 0 ? i : 0;
            if (row < 0 || row >= size.y) continue;
            const std::uint8_t* shades = &from.shades[static_cast<std::size_t>(row) * size.x];
            const float weight = weights[i + reach];
            for (int x = std::max(0, -aside); x < std::min(size.x, size.x - aside); ++x) {
                sums[x] += weight * shades[x + aside];
            }
        }
        for (int x = 0; x < size.x; ++x) raster.At(x, y) = static_cast<std::uint8_t>(sums[x]);
    }
}

// The shade of a picture at a place, or its light in one colour.
std::uint8_t ShadeOf(const SDL_Surface& picture, int x, int y, LetterLight light) {
    constexpr int places[] = {3, 2, 1, 0}; // of the bytes for shape, red, green and blue
    const auto* row = static_cast<const std::uint8_t*>(picture.pixels) + y * picture.pitch;
    return row[x * 4 + places[static_cast<int>(light)]];
}

// Each pixel is the mean of those that it takes the place of.
Raster Shrink(const SDL_Surface& picture, glm::ivec2 size, glm::ivec2 margin, LetterLight light) {
    Raster raster(size + 2 * margin);
    for (int y = 0; y < size.y; ++y) {
        const int top = y * picture.h / size.y, bottom = std::max((y + 1) * picture.h / size.y, top + 1);
        for (int x = 0; x < size.x; ++x) {
            const int left = x * picture.w / size.x, right = std::max((x + 1) * picture.w / size.x, left + 1);
            int sum = 0;
            for (int row = top; row < bottom; ++row) {
                for (int column = left; column < right; ++column) {
                    sum += ShadeOf(picture, column, row, light);
                }
            }
            const int count = (bottom - top) * (right - left);
            raster.At(margin.x + x, margin.y + y) = static_cast<std::uint8_t>(sum / count);
        }
    }
    return raster;
}

// Each shade becomes that of a whole pixel, whose left half it is.
void TakeWholePixels(Raster& raster) {
    for (int y = 0; y < raster.size.y; ++y) {
        std::uint8_t* shades = &raster.At(0, y);
        for (int x = 0; x + 1 < raster.size.x; ++x) {
            shades[x] = static_cast<std::uint8_t>((shades[x] + shades[x + 1] + 1) / 2);
        }
    }
}

void Blur(Raster& raster, int blur) {
    Smooth(raster, 0, Bell(widening * blur / 2.0f));
    Smooth(raster, 1, Bell(blur / 2.0f));
}

}

const FontFile& FontFile::Named(std::string_view name) {
    static auto& files = *new std::map<std::string, std::unique_ptr<const FontFile>, std::less<>>;
    const auto found = files.find(name);
    if (found != files.end()) return *found->second;
    return *files.emplace(name, new FontFile(name)).first->second;
}

FontFile::FontFile(std::string_view name) : file(Open(name)) {
    if (!file) return;
    SetSize(4, 1);
    const int smallest = TTF_FontHeight(file);
    SetSize(4 * measuredPixels, 1);
    hasColors = TTF_FontHeight(file) == smallest; // pictures are of one size
    if (hasColors) return;
    int top = 0;
    TTF_GlyphMetrics32(file, 'H', nullptr, nullptr, nullptr, &top, nullptr);
    if (top > 0) capitalHeight = static_cast<float>(top) / measuredPixels;
    hasKernings = TTF_GetFontKerningSizeGlyphs32(file, 'A', 'V') != 0;
}

bool FontFile::Has(char32_t character) const {
    return file && TTF_GlyphIsProvided32(file, character) != 0;
}

void FontFile::SetSize(int quarterPixels, int wider, bool isBolder) const {
    const int style = isBolder ? TTF_STYLE_BOLD : TTF_STYLE_NORMAL;
    if (TTF_GetFontStyle(file) != style) TTF_SetFontStyle(file, style);
    const glm::ivec2 wanted(quarterPixels * wider, quarterPixels);
    if (wanted == resolution) return;
    resolution = wanted;
    TTF_SetFontSizeDPI(file, points, static_cast<unsigned>(wanted.x), static_cast<unsigned>(wanted.y));
}

// --- Measuring

float FontFile::Width(std::u32string_view letter) const {
    if (!file) return 0.6f;
    SetSize(4 * measuredPixels, 1);
    int width = 0;
    if (letter.size() == 1) {
        TTF_GlyphMetrics32(file, letter.front(), nullptr, nullptr, nullptr, nullptr, &width);
    } else {
        TTF_SizeUTF8(file, Write(file, letter).c_str(), &width, nullptr);
    }
    return static_cast<float>(width) / (hasColors ? emojiPixels / emojiScale : measuredPixels);
}

float FontFile::Kerning(char32_t left, char32_t right) const {
    if (!file) return 0;
    SetSize(4 * measuredPixels, 1);
    const int pixels =
        hasKernings ? TTF_GetFontKerningSizeGlyphs32(file, left, right) : ShapedKerning(left, right);
    return static_cast<float>(pixels) / measuredPixels;
}

// What the pair is wider than its parts, between signs that stand at the same distance from all others. It
// takes its time, so it is left to the fonts that tell their kernings only to who shapes a whole text.
int FontFile::ShapedKerning(char32_t left, char32_t right) const {
    const auto measure = [this](std::initializer_list<char32_t> characters) {
        int width = 0;
        TTF_SizeUTF8(file, Write(file, {characters.begin(), characters.size()}).c_str(), &width, nullptr);
        return width;
    };
    // Each letter comes in many pairs, and to measure is what takes the time.
    const auto alone = [&](char32_t character) {
        const auto [width, isNew] = widthsBetweenSigns.try_emplace(character, 0);
        if (isNew) width->second = measure({'=', character, '='}) - signs;
        return width->second;
    };
    if (signs == 0) signs = measure({'=', '='});
    return measure({'=', left, right, '='}) - alone(left) - alone(right) - signs;
}

// --- Drawing

LetterDrawing FontFile::Draw(std::u32string_view letter, const Look& look) const {
    if (!file) return {};
    if (hasColors) return DrawEmoji(letter, look);
    SetSize(look.quarterPixels, widening, look.isBolder);
    const bool isSingle = letter.size() == 1;
    const Surface surface(
        isSingle ? TTF_RenderGlyph32_Blended(file, letter.front(), {255, 255, 255, 255})
                 : TTF_RenderUTF8_Blended(file, Write(file, letter).c_str(), {255, 255, 255, 255}),
        SDL_FreeSurface);
    if (!surface) return {};
    int left = 0, right = 0, bottom = 0, top = 0; // known, now that it was drawn
    TTF_GlyphMetrics32(file, letter.front(), &left, &right, &bottom, &top, nullptr);

    // Where the letter starts in the surface, and the room around it.
    glm::ivec2 start(std::max(-left, 0), std::max(TTF_FontAscent(file), top));
    if (!isSingle) {
        // Marks over it may need more room than the font has above its letters.
        start.y += std::max(surface->h - TTF_FontHeight(file), 0);
        left = -start.x;
        right = surface->w - start.x;
        top = start.y;
        bottom = start.y - surface->h;
    }
    const glm::ivec2 margin(widening * look.blur + 2, look.blur + 1);
    Raster raster(glm::ivec2(right - left, top - bottom) + 2 * margin);
    // Of the letter, what the surface holds.
    const glm::ivec2 from = start + glm::ivec2(left, -top), size(right - left, top - bottom);
    const glm::ivec2 first = glm::max(-from, 0),
                     end = glm::min(glm::ivec2(surface->w, surface->h) - from, size);
    for (int y = first.y; y < end.y; ++y) {
        for (int x = first.x; x < end.x; ++x) {
            raster.At(margin.x + x, margin.y + y) =
                ShadeOf(*surface, from.x + x, from.y + y, LetterLight::None);
        }
    }
    look.blur > 0 ? Blur(raster, look.blur) : TakeWholePixels(raster);
    const float half = look.blur > 0 ? 0 : 0.5f;
    const glm::vec2 corner((static_cast<float>(left - margin.x) + half) / widening, bottom - margin.y);
    return {raster.size, corner, std::move(raster.shades)};
}

LetterDrawing FontFile::DrawEmoji(std::u32string_view letter, const Look& look) const {
    const Surface picture(TTF_RenderUTF8_Blended(file, Write(file, letter).c_str(), {255, 255, 255, 255}),
                          SDL_FreeSurface);
    if (!picture) return {};
    const float pixels = static_cast<float>(look.quarterPixels) / 4;
    const float scale = pixels * emojiScale / emojiPixels;
    const glm::vec2 size = glm::vec2(picture->w * widening, picture->h) * scale;
    const glm::ivec2 margin(widening * look.blur + 2, look.blur + 1);
    Raster raster = Shrink(*picture, glm::max(glm::ivec2(size + 0.5f), 1), margin, look.light);
    if (look.blur > 0) Blur(raster, look.blur);
    const float middle = pixels * capitalHeight / 2;
    const glm::vec2 corner(-static_cast<float>(margin.x) / widening,
                           std::round(middle - size.y / 2) - static_cast<float>(margin.y));
    return {raster.size, corner, std::move(raster.shades)};
}
