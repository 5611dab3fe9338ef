#include "engine/draw/Picture.h"

#include "engine/draw/FolderSheet.h"
#include "engine/draw/PhotoReader.h"
#include "engine/draw/PictureIndex.h"
#include "engine/draw/PictureReader.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SheetFile.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <SDL_image.h>
#include <algorithm>
#include <array>
#include <map>
#include <optional>

namespace {

constexpr int smallerPhotos = 4;

constexpr float standInSize = 64;

// A single picture that came as a bitmap.
class BitmapSheet : public PictureSheet {
public:
    explicit BitmapSheet(Bitmap bitmap) : fresh(std::move(bitmap)) {}

    // The upload waits for the next call of Pixels, so of several bitmaps set before it only the
    // last is uploaded. The whole screen is outdated, as a sheet does not know where it is shown.
    void SetBitmap(Bitmap bitmap) {
        fresh = std::move(bitmap);
        Screen::Outdate();
    }

    // A bitmap of the same size goes into the present texture. Another size makes a new one, which
    // ends the references that were returned before, so callers must not keep them.
    const Texture& Pixels() override {
        if (fresh && texture && texture->Size() == fresh->size) {
            texture->Update(*fresh);
        } else if (fresh) {
            texture = std::make_unique<Texture>(*fresh, smallerPhotos);
        }
        // Frees the copy in memory; until the next SetBitmap, calls return the texture as it is.
        fresh.reset();
        return *texture;
    }

private:
    std::optional<Bitmap> fresh; // not on the graphics chip yet
    std::unique_ptr<Texture> texture;
};

// What is drawn into.
class TargetSheet : public PictureSheet {
public:
    TargetSheet(glm::ivec2 size, RenderTarget::Edges edges) : size(size), edges(edges) {}

    // Goes through Target, so that a picture shown before anything was drawn into it has a texture
    // too.
    const Texture& Pixels() override { return Target()->Result(); }
    const RenderTarget* Target() override {
        if (!target) target = std::make_unique<RenderTarget>(size, edges);
        return target.get();
    }

private:
    glm::ivec2 size;
    RenderTarget::Edges edges;
    std::unique_ptr<RenderTarget> target;
};

// The sum of x and y picks the colour: (0, 0) is even and gets the pink, (1, 0) and (0, 1) are odd
// and get the grey.
Bitmap DrawStandIn() {
    constexpr std::array<std::array<std::uint8_t, 4>, 2> colors = {{{255, 0, 200, 255}, {40, 40, 40, 255}}};
    Bitmap bitmap{glm::ivec2(8)};
    for (int y = 0; y < bitmap.size.y; ++y) {
        for (int x = 0; x < bitmap.size.x; ++x) std::ranges::copy(colors[(x + y) % 2], bitmap.At(x, y));
    }
    return bitmap;
}

std::shared_ptr<PictureSheet> StandIn() {
    static const auto& sheet = *new auto(std::make_shared<BitmapSheet>(DrawStandIn()));
    return sheet;
}

const PictureIndex& Index() {
    static const PictureIndex& index = *new PictureIndex([] {
        const std::optional<std::string> text = Files::Read(Files::ResourceFolder() / "pictures/index.txt");
        const std::optional<PictureIndex> read = text ? PictureIndex::Parse(*text) : std::nullopt;
        if (!read) Log::Error("The index of the pictures is {}", text ? "broken" : "missing");
        return read.value_or(PictureIndex());
    }());
    return index;
}

std::filesystem::path FileOf(const PictureIndex::Entry& entry) {
    return Files::ResourceFolder() / "pictures" / PictureIndex::FileOf(entry.sheet);
}

// One FolderSheet for each sheet number, so that pictures on the same sheet share its pixels.
std::shared_ptr<FolderSheet> SheetOf(const PictureIndex::Entry& entry) {
    static auto& sheets = *new std::map<int, std::shared_ptr<FolderSheet>>;
    std::shared_ptr<FolderSheet>& sheet = sheets[entry.sheet];
    if (!sheet) sheet = std::make_shared<FolderSheet>(FileOf(entry), Index().sheets[entry.sheet]);
    return sheet;
}

}

// Copies one picture out of its sheet, which comes from the top in blocks of rows. With a corner
// at y 100 and a height of 50, rows 0 to 99 give a negative y and are skipped, rows 100 to 149
// become 0 to 49, and no block is asked for once row has reached 150.
Bitmap ReadPicture(std::string_view name) {
    const PictureIndex::Entry* entry = Index().Find(name);
    if (!entry) return {};
    const glm::ivec2 size = Index().sheets[entry->sheet];
    SheetFile sheet(FileOf(*entry), size);
    Bitmap bitmap(entry->pixels);
    for (int row = 0; row < entry->corner.y + bitmap.size.y;) {
        const int rows = sheet.Next().size.y;
        const std::uint8_t* pixels = sheet.TakePixels();
        // Each step passes a whole row of the sheet at four bytes a pixel, 4096 bytes for a width
        // of 1024, though only the picture's own columns are copied.
        for (const int end = row + rows; row < end; ++row, pixels += std::ptrdiff_t{4} * size.x) {
            const int y = row - entry->corner.y;
            if (y < 0 || y >= bitmap.size.y) continue;
            std::copy_n(pixels + std::ptrdiff_t{4} * entry->corner.x, 4 * bitmap.size.x, bitmap.At(0, y));
        }
    }
    // Damage may show only while reading, so it is asked for last, and half a picture is never
    // returned. The move is needed, as a conditional expression would copy the bitmap.
    return sheet.IsDamaged() ? Bitmap() : std::move(bitmap);
}

Picture::Picture(std::string_view name, std::shared_ptr<PictureSheet> sheet, glm::vec2 size)
    : Asset(name),
      sheet(std::move(sheet)),
      size(size) {}

Ref<Picture> Picture::Load(std::string_view name) {
    static auto& loaded = *new std::map<std::string, Own<Picture>, std::less<>>;
    const auto found = loaded.find(name);
    if (found != loaded.end()) return found->second.get();

    Own<Picture> picture;
    if (const PictureIndex::Entry* entry = Index().Find(name)) {
        picture.reset(new Picture(name, SheetOf(*entry), entry->size));
        // Floats, as dividing whole numbers would give 0. On a sheet of 1024 by 512, a corner at
        // (256, 128) with 128 by 64 pixels gives the part 0.25, 0.25, 0.375, 0.375.
        const glm::vec2 sheetSize = Index().sheets[entry->sheet];
        const glm::vec2 corner = entry->corner, end = entry->corner + entry->pixels;
        picture->part = glm::vec4(corner / sheetSize, end / sheetSize);
        picture->slices = entry->slices;
    } else {
        Log::Error("There is no picture \"{}\"", name);
        picture.reset(new Picture(name, StandIn(), glm::vec2(standInSize)));
    }
    return loaded.emplace(name, std::move(picture)).first->second.get();
}

Own<Picture> Picture::FromBytes(std::string_view name, std::string_view bytes) {
    Bitmap bitmap = ReadPhoto(bytes);
    if (!bitmap.bytes.empty()) return FromBitmap(name, std::move(bitmap));
    Log::Warning("The picture \"{}\" cannot be read: {}", name, IMG_GetError());
    return Own<Picture>(new Picture(name, StandIn(), glm::vec2(standInSize)));
}

Own<Picture> Picture::FromBitmap(std::string_view name, Bitmap bitmap) {
    // Read in a statement of its own, as the bitmap is moved away in the next one.
    const glm::vec2 size = bitmap.size;
    return Own<Picture>(new Picture(name, std::make_shared<BitmapSheet>(std::move(bitmap)), size));
}

Own<Picture> Picture::ForCamera(std::string_view name, glm::ivec2 size) {
    return ForDrawing(name, size, std::make_shared<TargetSheet>(size, RenderTarget::Edges::Smooth));
}

Own<Picture> Picture::ForMaterial(std::string_view name, glm::ivec2 size) {
    return ForDrawing(name, size, std::make_shared<TargetSheet>(size, RenderTarget::Edges::Plain));
}

Own<Picture> Picture::ForDrawing(std::string_view name, glm::vec2 size, std::shared_ptr<PictureSheet> sheet) {
    Own<Picture> picture(new Picture(name, std::move(sheet), size));
    picture->part = {0, 1, 1, 0}; // what is drawn has its lowest row first
    return picture;
}

// Only for pictures on a BitmapSheet: for others, such as those from ForCamera, the cast throws
// std::bad_cast.
void Picture::SetBitmap(Bitmap bitmap) {
    dynamic_cast<BitmapSheet&>(*sheet).SetBitmap(std::move(bitmap));
}

const Texture& Picture::Pixels() const {
    return sheet->Pixels();
}

void Picture::ReadAhead() const {
    sheet->ReadAhead();
}

const RenderTarget* Picture::Target() const {
    return sheet->Target();
}
