// Draws all pictures below some folders (SVG and PNG) into sheets for the game, with an index of where each
// lies. The build runs it when a picture has changed:
//
//     draw-pictures assets/pictures build/flags build/assets/pictures
//
// What lies in one folder comes into one sheet, so the game reads and draws it together. Only large pictures
// have sheets of their own.
//
// An XML file may say more of the pictures in its folder:
//
//     <pictures scale="2">
//         <picture name="card" slices="40 40 40 40"/>
//     </pictures>
//
// They are drawn with two pixels a unit, to stay sharp where they are shown larger. When the card is
// stretched, 40 units at its left, top, right and bottom keep their size.

#include "engine/draw/Bitmap.h"
#include "engine/draw/PictureIndex.h"
#include "engine/draw/SheetFile.h"

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb_rect_pack.h>

#include <SDL_image.h>
#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <map>
#include <pugixml.hpp>
#include <span>
#include <stdexcept>
#include <string_view>
#include <thread>

namespace fs = std::filesystem;

namespace {

constexpr int longestSheet = 2048;
// Around each picture its outermost pixels are repeated, and all begin at multiples of this: so nothing of a
// neighbour shows at its edges, down to the smallest size that the sheet has.
constexpr int border = 1 << SheetFile::smallerSizes;
constexpr int longestSide = longestSheet - 2 * border;
constexpr int longestSideOfSmall = 512; // a screen rarely shows two larger ones

struct Picture {
    fs::path file;
    PictureIndex::Entry entry;
    float scale = 1; // pixels to a unit
    Bitmap pixels;
};

void FindPictures(const fs::path& folder, std::vector<Picture>& pictures) {
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder)) {
        const fs::path kind = file.path().extension();
        const std::string name = file.path().stem();
        if (name.find(' ') != name.npos) throw std::runtime_error("a picture's name has no spaces: " + name);
        if (kind == ".svg" || kind == ".png") pictures.push_back({file.path(), {.name = name}});
    }
}

std::vector<Picture> FindPictures(std::span<char*> folders) {
    std::vector<Picture> pictures;
    for (const char* folder : folders) FindPictures(folder, pictures);
    const auto name = [](const Picture& picture) -> const std::string& { return picture.entry.name; };
    std::ranges::sort(pictures, {}, name);
    const auto twin = std::ranges::adjacent_find(pictures, {}, name);
    if (twin != pictures.end())
        throw std::runtime_error("there are two pictures of the name " + twin->entry.name);
    return pictures;
}

void ReadWish(const pugi::xml_node& wish, Picture& picture) {
    picture.scale = wish.attribute("scale").as_float(picture.scale);
    glm::vec4& slices = picture.entry.slices;
    std::sscanf(wish.attribute("slices").value(), "%f %f %f %f", &slices.x, &slices.y, &slices.z, &slices.w);
}

void ReadWishes(const fs::path& folder, std::vector<Picture>& pictures) {
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".xml") continue;
        pugi::xml_document document;
        const pugi::xml_parse_result result = document.load_file(file.path().c_str());
        if (!result)
            throw std::runtime_error(fmt::format("{}: {}", file.path().string(), result.description()));
        const pugi::xml_node all = document.document_element();
        for (Picture& picture : pictures) {
            if (picture.file.parent_path() == file.path().parent_path()) ReadWish(all, picture);
        }
        for (const pugi::xml_node wish : all.children("picture")) {
            const std::string name = wish.attribute("name").value();
            const auto picture =
                std::ranges::find(pictures, name, [](const Picture& p) { return p.entry.name; });
            if (picture == pictures.end())
                throw std::runtime_error(file.path().string() + " names no picture: " + name);
            ReadWish(wish, *picture);
        }
    }
}

Bitmap Load(SDL_Surface* surface, const fs::path& file) {
    Bitmap pixels(surface);
    SDL_FreeSurface(surface);
    if (pixels.bytes.empty()) throw std::runtime_error(fmt::format("{}: {}", file.string(), IMG_GetError()));
    return pixels;
}

void DrawSvg(Picture& picture) {
    pugi::xml_document document;
    document.load_file(picture.file.c_str());
    const pugi::xml_node svg = document.child("svg");
    picture.entry.size = {svg.attribute("width").as_float(), svg.attribute("height").as_float()};
    const glm::vec2 size = picture.entry.size * picture.scale;
    const float shrinking = std::min(1.0f, longestSide / std::max(size.x, size.y));
    const glm::ivec2 pixels(std::lround(size.x * shrinking), std::lround(size.y * shrinking));
    // Drawn twice as large first, for smoother edges than the drawing library's.
    SDL_RWops* file = SDL_RWFromFile(picture.file.c_str(), "rb");
    picture.pixels = Load(IMG_LoadSizedSVG_RW(file, pixels.x * 2, pixels.y * 2), picture.file).Half();
    SDL_RWclose(file);
}

void Draw(Picture& picture) {
    if (picture.file.extension() == ".svg") return DrawSvg(picture);
    picture.pixels = Load(IMG_Load(picture.file.c_str()), picture.file);
    picture.entry.size = glm::vec2(picture.pixels.size) / picture.scale;
}

// On all processors.
template<class Action>
void DoForAll(std::size_t count, Action action) {
    std::atomic<std::size_t> next = 0;
    std::atomic<bool> hasFailed = false;
    const auto work = [&] {
        for (std::size_t i = next++; i < count; i = next++) {
            try {
                action(i);
            } catch (const std::exception& error) {
                fmt::print(stderr, "error: {}\n", error.what());
                hasFailed = true;
            }
        }
    };
    std::vector<std::jthread> helpers;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) helpers.emplace_back(work);
    helpers.clear();
    if (hasFailed) throw std::runtime_error("some pictures cannot be drawn");
}

// Those of each folder. Large ones are alone.
std::map<fs::path, std::vector<Picture*>> Group(std::vector<Picture>& pictures) {
    std::map<fs::path, std::vector<Picture*>> groups;
    for (Picture& picture : pictures) {
        const glm::ivec2 size = picture.pixels.size;
        const bool isSmall = std::max(size.x, size.y) <= longestSideOfSmall;
        groups[isSmall ? picture.file.parent_path() : picture.file].push_back(&picture);
    }
    return groups;
}

// Places in a sheet, measured in borders.
struct Places {
    std::vector<stbrp_rect> each;
    glm::ivec2 size{0};

    bool HasAll() const {
        return std::ranges::all_of(each, [](const stbrp_rect& place) { return place.was_packed; });
    }
    int Area() const { return size.x * size.y; }
};

Places Pack(std::vector<stbrp_rect> rectangles, int width) {
    constexpr int longest = longestSheet / border;
    stbrp_context context;
    std::vector<stbrp_node> nodes(width);
    stbrp_init_target(&context, width, longest, nodes.data(), width);
    stbrp_pack_rects(&context, rectangles.data(), static_cast<int>(rectangles.size()));
    int height = 0;
    for (const stbrp_rect& place : rectangles) {
        if (place.was_packed) height = std::max(height, place.y + place.h);
    }
    return {std::move(rectangles), {width, height}};
}

// In the smallest sheet that holds all. If none does, some are left for another one.
Places PackTightly(const std::vector<stbrp_rect>& rectangles) {
    Places best = Pack(rectangles, longestSheet / border);
    for (int width = best.size.x - 1; width > 0 && best.HasAll(); --width) {
        Places narrower = Pack(rectangles, width);
        if (!narrower.HasAll()) break;
        if (narrower.Area() < best.Area()) best = std::move(narrower);
    }
    return best;
}

// Gives each picture its place in a new sheet, or in several if there are too many.
void Arrange(const std::vector<Picture*>& pictures, std::vector<glm::ivec2>& sheets) {
    std::vector<stbrp_rect> left;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const glm::ivec2 size = (pictures[i]->pixels.size + border - 1) / border + 2;
        left.push_back({static_cast<int>(i), size.x, size.y, 0, 0, 0});
    }
    while (!left.empty()) {
        const Places places = PackTightly(left);
        left.clear();
        for (const stbrp_rect& place : places.each) {
            if (!place.was_packed) {
                left.push_back(place);
                continue;
            }
            PictureIndex::Entry& entry = pictures[place.id]->entry;
            entry.sheet = static_cast<int>(sheets.size());
            entry.corner = glm::ivec2(place.x + 1, place.y + 1) * border;
            entry.pixels = pictures[place.id]->pixels.size;
        }
        sheets.push_back(places.size * border);
    }
}

void CopyWithBorder(const Bitmap& picture, glm::ivec2 corner, Bitmap& sheet) {
    // The cells of the last row and column may reach further than the border.
    const glm::ivec2 end = (picture.size + border - 1) / border * border + border;
    for (int y = -border; y < end.y; ++y) {
        for (int x = -border; x < end.x; ++x) {
            const std::uint8_t* from =
                picture.At(std::clamp(x, 0, picture.size.x - 1), std::clamp(y, 0, picture.size.y - 1));
            std::memcpy(sheet.At(corner.x + x, corner.y + y), from, 4);
        }
    }
}

void Write(const fs::path& file, std::string_view bytes) {
    std::ofstream stream(file, std::ios::binary);
    stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (!stream.flush()) throw std::runtime_error(file.string() + " cannot be written");
}

void WriteSheets(const std::vector<Picture>& pictures, const PictureIndex& index, const fs::path& folder) {
    DoForAll(index.sheets.size(), [&](std::size_t i) {
        Bitmap sheet(index.sheets[i]);
        for (const Picture& picture : pictures) {
            if (picture.entry.sheet == static_cast<int>(i))
                CopyWithBorder(picture.pixels, picture.entry.corner, sheet);
        }
        Write(folder / PictureIndex::FileOf(static_cast<int>(i)), SheetFile::Pack(std::move(sheet)));
    });
}

}

int main(int argc, char** argv) {
    if (argc < 3) return fmt::print(stderr, "draw-pictures FROM... TO\n"), 2;
    const std::span from(argv + 1, argc - 2);
    const fs::path to = argv[argc - 1];
    IMG_Init(IMG_INIT_PNG);
    try {
        std::vector<Picture> pictures = FindPictures(from);
        for (const char* folder : from) ReadWishes(folder, pictures);
        DoForAll(pictures.size(), [&](std::size_t i) { Draw(pictures[i]); });
        PictureIndex index;
        for (const auto& [folder, group] : Group(pictures)) Arrange(group, index.sheets);
        for (const Picture& picture : pictures) index.entries.push_back(picture.entry);
        fs::create_directories(to);
        WriteSheets(pictures, index, to);
        Write(to / "index.txt", index.Print());
    } catch (const std::exception& error) {
        return fmt::print(stderr, "error: {}\n", error.what()), 1;
    }
}
