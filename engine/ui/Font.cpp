#include "engine/ui/Font.h"

#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "engine/text/Utf8.h"

#include <SDL_ttf.h>
#include <algorithm>
#include <cmath>
#include <cstddef>
#include <fcntl.h>
#include <limits>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <sys/mman.h>
#include <unistd.h>

namespace {

// Widths are taken from characters of this size, where rounding to pixels does no harm.
constexpr int measuredPixels = 1000;

constexpr float unknown = std::numeric_limits<float>::quiet_NaN(); // not measured yet

constexpr std::string_view standIn = "Lato-Medium";

// With this size in points, a resolution in dots per inch is a size in quarters of a pixel.
constexpr int points = 18;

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
    if (!file) Log::Error("There is no font {}", path.string());
    if (file) TTF_SetFontHinting(file, TTF_HINTING_NONE);
    return file;
}

std::string Join(std::initializer_list<char32_t> characters) {
    std::string text;
    for (const char32_t character : characters) Utf8::Append(text, character);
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

// Each shade becomes a mean of those around it, in rows or in columns.
void Smooth(Raster& raster, int direction, const std::vector<float>& weights) {
    const Raster from = raster;
    const int reach = static_cast<int>(weights.size() / 2);
    const int step = direction == 0 ? 1 : raster.size.x;
    for (int y = 0; y < raster.size.y; ++y) {
        for (int x = 0; x < raster.size.x; ++x) {
            const int place = direction == 0 ? x : y;
            const int first = std::max(-reach, -place);
            const int last = std::min(reach, raster.size[direction] - 1 - place);
            const std::uint8_t* middle = &from.shades[static_cast<std::size_t>(y) * raster.size.x + x];
            float sum = 0.5f;
            for (int i = first; i <= last; ++i) sum += weights[i + reach] * middle[i * step];
            raster.At(x, y) = static_cast<std::uint8_t>(sum);
        }
    }
}

}

Font::Font(TTF_Font* file) : file(file), plainKernings(plainCharacters * plainCharacters, unknown) {
    if (!file) return;
    SetSize(4 * measuredPixels, 1);
    int top = 0;
    TTF_GlyphMetrics32(file, 'H', nullptr, nullptr, nullptr, &top, nullptr);
    capitalHeight = static_cast<float>(top) / measuredPixels;
    hasKernings = TTF_GetFontKerningSizeGlyphs32(file, 'A', 'V') != 0;
}

const Font& Font::Named(std::string_view name) {
    static auto& fonts = *new std::map<std::string, std::unique_ptr<const Font>, std::less<>>;
    const auto found = fonts.find(name);
    if (found != fonts.end()) return *found->second;
    TTF_Font* file = Open(name);
    if (!file && name != standIn) file = Named(standIn).file;
    return *fonts.emplace(name, new Font(file)).first->second;
}

float Font::Width(char32_t character) const {
    const auto [width, isNew] = widths.try_emplace(character, 0.6f);
    if (isNew && file) {
        SetSize(4 * measuredPixels, 1);
        int advance = 0;
        TTF_GlyphMetrics32(file, character, nullptr, nullptr, nullptr, nullptr, &advance);
        width->second = static_cast<float>(advance) / measuredPixels;
    }
    return width->second;
}

float Font::Kerning(char32_t left, char32_t right) const {
    const bool isPlain = left < plainCharacters && right < plainCharacters;
    float& kerning = isPlain ? plainKernings[left * plainCharacters + right]
                             : kernings.try_emplace(std::uint64_t{left} << 32 | right, unknown).first->second;
    if (!file) return 0;
    if (std::isnan(kerning)) {
        SetSize(4 * measuredPixels, 1);
        const int pixels =
            hasKernings ? TTF_GetFontKerningSizeGlyphs32(file, left, right) : ShapedKerning(left, right);
        kerning = static_cast<float>(pixels) / measuredPixels;
    }
    return kerning;
}

// What the pair is wider than its parts, between signs that stand at the same distance from all others. It
// takes its time, so it is left to the fonts that tell their kernings only to who shapes a whole text.
int Font::ShapedKerning(char32_t left, char32_t right) const {
    const auto measure = [this](std::initializer_list<char32_t> characters) {
        int width = 0;
        TTF_SizeUTF8(file, Join(characters).c_str(), &width, nullptr);
        return width;
    };
    return measure({'=', left, right, '='}) - measure({'=', left, '='}) - measure({'=', right, '='}) +
           measure({'=', '='});
}

void Font::SetSize(int quarterPixels, int widening) const {
    const glm::ivec2 wanted(quarterPixels * widening, quarterPixels);
    if (wanted == resolution) return;
    resolution = wanted;
    TTF_SetFontSizeDPI(file, points, static_cast<unsigned>(wanted.x), static_cast<unsigned>(wanted.y));
}

Font::Drawing Font::Draw(char32_t character, int quarterPixels, int blur) const {
    if (!file) return {};
    SetSize(quarterPixels, widening);
    int left = 0, right = 0, bottom = 0, top = 0;
    TTF_GlyphMetrics32(file, character, &left, &right, &bottom, &top, nullptr);
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        TTF_RenderGlyph32_Blended(file, character, {255, 255, 255, 255}), SDL_FreeSurface);
    if (!surface) return {};

    // Where the character starts in the surface, and the room around it.
    const glm::ivec2 start(std::max(-left, 0), std::max(TTF_FontAscent(file), top));
    const glm::ivec2 margin(widening * blur + 2, blur + 1);
    Raster raster(glm::ivec2(right - left, top - bottom) + 2 * margin);
    for (int y = 0; y < top - bottom; ++y) {
        for (int x = 0; x < right - left; ++x) {
            const glm::ivec2 from = start + glm::ivec2(left + x, y - top);
            const bool isInside = from.x >= 0 && from.y >= 0 && from.x < surface->w && from.y < surface->h;
            if (!isInside) continue;
            const auto* row = static_cast<const std::uint8_t*>(surface->pixels) + from.y * surface->pitch;
            raster.At(margin.x + x, margin.y + y) = row[from.x * 4 + 3];
        }
    }
    if (blur > 0) {
        Smooth(raster, 0, Bell(widening * blur / 2.0f));
        Smooth(raster, 1, Bell(blur / 2.0f));
    } else {
        // Each shade is that of a whole pixel, whose left half it is.
        Smooth(raster, 0, {0, 0.5f, 0.5f});
    }
    const float half = blur > 0 ? 0 : 0.5f;
    const glm::vec2 corner((static_cast<float>(left - margin.x) + half) / widening, bottom - margin.y);
    return {raster.size, corner, std::move(raster.shades)};
}
