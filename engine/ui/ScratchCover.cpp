/*
 * Keeps a picture as pixels in memory and takes lines off it. A stroke on the area goes through
 * Follow to Scratch, where Rub lowers what is left of the pixels and Show mixes the result into
 * seen; Paint later hands the changed part to the picture on the screen. A Worker reads the pixels
 * ahead, and Read takes them over, at the latest when Scratch needs them. They belong to
 * readPicture, so another picture starts whole. Rows count down from the top, while the object's
 * space counts upwards.
 */
#include "engine/ui/ScratchCover.h"

#include "engine/Worker.h"
#include "engine/draw/PictureReader.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace {

// A cover has some thickness: what lies behind it is darker just below its torn edge.
constexpr int thickness = 5; // pixels
constexpr std::array<int, 3> shade = {0x4A, 0x34, 0x26};
constexpr int shadeOpacity = 115; // of 255

// It tears along a rough line. The pattern of what stands out repeats itself on a card.
constexpr float roughness = 0.2f; // of half the line's width
constexpr int patternSide = 128;
constexpr int bump = 16; // pixels from one to the next

// From 0 to 1, smooth between points that are chosen by chance.
float BumpAt(int x, int y) {
    const auto point = [](int column, int row) {
        constexpr int count = patternSide / bump;
        // The remainders join the last column and row to the first: with 8 points a side, column 8
        // is column 0 again, so the pattern repeats without a seam.
        std::uint32_t mixed =
            static_cast<std::uint32_t>(column % count + row % count * count + 1) * 2654435761u;
        mixed = (mixed ^ mixed >> 15) * 2246822519u;
        return static_cast<float>(mixed >> 8) / (1 << 24);
    };
    const int column = x / bump, row = y / bump;
    const float right = glm::smoothstep(0.0f, 1.0f, static_cast<float>(x % bump) / bump);
    const float down = glm::smoothstep(0.0f, 1.0f, static_cast<float>(y % bump) / bump);
    return glm::mix(glm::mix(point(column, row), point(column + 1, row), right),
                    glm::mix(point(column, row + 1), point(column + 1, row + 1), right), down);
}

const std::array<float, patternSide * patternSide>& Pattern() {
    static const auto pattern = [] {
        std::array<float, patternSide * patternSide> made{};
        for (int i = 0; i < static_cast<int>(made.size()); ++i) {
            made[i] = BumpAt(i % patternSide, i / patternSide);
        }
        return made;
    }();
    return pattern;
}

constexpr std::uint8_t half = 128; // of a pixel: with less left, it counts as gone

}

// In pixels, from the upper left.
struct ScratchCover::Line {
    glm::vec2 from, to;
    float radius;

    float DistanceTo(glm::vec2 point) const {
        const glm::vec2 way = to - from;
        const float length = glm::dot(way, way);
        // length is squared, which is what the projection has to be divided by. A line without any
        // way has length 0 and is treated as a round dot.
        const float share = length > 0 ? std::clamp(glm::dot(point - from, way) / length, 0.0f, 1.0f) : 0;
        return glm::distance(point, from + way * share);
    }

    // Between which columns it can touch these rows.
    glm::ivec2 Ends(int firstRow, int lastRow, int width) const {
        // Cuts the line to the stretch that comes near the rows. If it runs from y 0 to 100 with
        // radius 10, row 50 is reached between 40 and 61, so the shares 0.4 to 0.61 count. The
        // columns may be too many, as Rub still measures each distance.
        const float low = static_cast<float>(firstRow) - radius,
                    high = static_cast<float>(lastRow) + 1 + radius;
        const float rise = to.y - from.y;
        float start = 0, end = 1;
        if (rise != 0) {
            const auto [first, last] = std::minmax({(low - from.y) / rise, (high - from.y) / rise});
            start = std::max(first, 0.0f);
            end = std::min(last, 1.0f);
        } else if (from.y < low || from.y > high) {
            return {0, 0};
        }
        if (start > end) return {0, 0};
        const auto [left, right] = std::minmax({glm::mix(from.x, to.x, start), glm::mix(from.x, to.x, end)});
        return {std::clamp(static_cast<int>(std::floor(left - radius)), 0, width),
                std::clamp(static_cast<int>(std::ceil(right + radius)), 0, width)};
    }
};

ScratchCover::Part ScratchCover::Part::With(const Part& other) const {
    // An empty part must stay out of the min and max, or its 0 0 would stretch the result to the
    // upper left corner.
    if (IsEmpty()) return other;
    if (other.IsEmpty()) return *this;
    return {glm::min(start, other.start), glm::max(end, other.end)};
}

void ScratchCover::Enabled() {
    Graphic::Enabled();
    if (area) area->OnStroke.AddForNow(this, &ScratchCover::Follow);
    ReadAhead();
}

void ScratchCover::Follow(const PointerEvent& stroke) {
    if (!isScratchable) return;
    // The position less the change is where the line had got to before, so its pieces join.
    const Rect touched = Scratch(Canvas::OwnPoint(Object(), stroke.position - stroke.change),
                                 Canvas::OwnPoint(Object(), stroke.position));
    if (touched.size != glm::vec2(0)) OnScratched.Raise(touched);
}

// --- Scratching

Rect ScratchCover::Scratch(glm::vec2 from, glm::vec2 to) {
    // Waits for the worker if the pixels are not there yet, so that the first line is not lost.
    Read();
    if (left.empty()) return {};
    const Line line{ToPixels(from), ToPixels(to), width * 0.5f * PixelsPerUnit().x};
    Part touched;
    const int top = static_cast<int>(std::floor(std::min(line.from.y, line.to.y) - line.radius));
    const int bottom = static_cast<int>(std::ceil(std::max(line.from.y, line.to.y) + line.radius));
    const int firstRow = std::clamp(top, 0, whole.size.y), endRow = std::clamp(bottom, 0, whole.size.y);
    for (int y = firstRow; y < endRow; ++y) {
        const glm::ivec2 ends = line.Ends(y, y, whole.size.x);
        if (ends.x >= ends.y) continue;
        Rub(line, y, ends);
        touched = touched.With({{ends.x, y}, {ends.y, y + 1}});
    }
    if (touched.IsEmpty()) return {};

    Part repainted = touched;
    // The shade of a pixel depends on the cover 5 rows above it, so rows below the line change
    // too.
    repainted.end.y = std::min(touched.end.y + thickness, whole.size.y);
    for (int y = repainted.start.y; y < repainted.end.y; ++y) {
        // The range takes in the row that casts the shade, since a hole up there takes the shade
        // away from here.
        Show(y, line.Ends(y - thickness, y, whole.size.x));
    }
    changed = changed.With(repainted);
    // Paint empties changed, but touchedPart grows until Clear or another picture.
    touchedPart = touchedPart.With(repainted);

    const Rect all = Object().Rectangle();
    const glm::vec2 start = glm::vec2(touched.start) / PixelsPerUnit();
    const glm::vec2 end = glm::vec2(touched.end) / PixelsPerUnit();
    return {{all.min.x + start.x, all.Max().y - end.y}, end - start};
}

void ScratchCover::Rub(const Line& line, int y, glm::ivec2 ends) {
    const auto& pattern = Pattern();
    const float certain = line.radius * (1 - roughness);
    std::uint8_t* row = &left[static_cast<std::size_t>(y) * whole.size.x];
    for (int x = ends.x; x < ends.y; ++x) {
        if (row[x] == 0) continue;
        const float distance = line.DistanceTo({x + 0.5f, y + 0.5f});
        if (distance >= line.radius) continue;
        const float bumps = pattern[(y % patternSide) * patternSide + x % patternSide];
        // With radius 50, certain is 40 and a bump of 0.5 puts the edge at 45: a pixel at distance
        // 44 is gone, one at 45 keeps about half, and one at 46 is untouched.
        const float edge = certain + (line.radius - certain) * bumps;
        const auto rest = static_cast<std::uint8_t>(std::clamp(distance - edge + 0.5f, 0.0f, 1.0f) * 255);
        // Pixels only lose here: the soft rim of a new line must not bring back what an earlier
        // one took.
        if (rest >= row[x]) continue;
        // Counts a pixel at the moment it falls below half, so gone agrees with left without going
        // through all of it.
        gone += row[x] >= half && rest < half;
        row[x] = rest;
    }
}

// What is left of the cover, over the shade of its edge.
void ScratchCover::Show(int y, glm::ivec2 ends) {
    const std::size_t width = whole.size.x;
    const std::uint8_t* here = &left[y * width];
    const std::uint8_t* above = y >= thickness ? here - thickness * width : nullptr;
    for (int x = ends.x; x < ends.y; ++x) {
        const std::uint8_t* from = whole.At(x, y);
        std::uint8_t* to = seen.At(x, y);
        const int rest = here[x];
        // Shade needs a hole here, cover above it and a picture that is not transparent at this
        // pixel. With nothing left here and all else at 255 it is 115, so the first colour becomes
        // 74 * 115 / 255 = 33, at opacity 115.
        const int dark = above ? (255 - rest) * above[x] / 255 * shadeOpacity / 255 * from[3] / 255 : 0;
        for (int i = 0; i < 3; ++i)
            to[i] = static_cast<std::uint8_t>((from[i] * rest + shade[i] * dark) / 255);
        to[3] = static_cast<std::uint8_t>(from[3] * rest / 255 + dark);
    }
}

// Each cell of a card may ask for it, and all but the first then have nothing to do.
void ScratchCover::Clear() {
    if (touchedPart.IsEmpty()) return;
    const glm::ivec2 start = touchedPart.start, size = touchedPart.end - start;
    // touchedPart includes the rows that were only shaded, so their shade goes together with the
    // holes.
    for (int y = start.y; y < touchedPart.end.y; ++y) {
        std::fill_n(&left[static_cast<std::size_t>(y) * whole.size.x + start.x], size.x, 255);
        std::copy_n(whole.At(start.x, y), size.x * 4, seen.At(start.x, y));
    }
    gone = 0;
    changed = changed.With(touchedPart);
    touchedPart = {};
}

// --- What has gone

float ScratchCover::Scratched() {
    // A picture that has not been read yet has no scratches, so the answer need not wait for it.
    if (picture != readPicture) return 0;
    return left.empty() ? 0 : static_cast<float>(gone) / static_cast<float>(left.size());
}

float ScratchCover::Scratched(const Rect& area) {
    if (picture != readPicture) return 0;
    const Part part = ToPixels(area);
    if (left.empty() || part.IsEmpty()) return 0;
    std::ptrdiff_t count = 0;
    for (int y = part.start.y; y < part.end.y; ++y) {
        const auto row = left.begin() + std::ptrdiff_t{y} * whole.size.x;
        count += std::count_if(row + part.start.x, row + part.end.x,
                               [](std::uint8_t rest) { return rest < half; });
    }
    const glm::ivec2 size = part.end - part.start;
    return static_cast<float>(count) / static_cast<float>(size.x * size.y);
}

bool ScratchCover::Overlap(const Rect& part, const Rect& touched) {
    const glm::vec2 start = glm::max(part.min, touched.min), end = glm::min(part.Max(), touched.Max());
    return start.x < end.x && start.y < end.y;
}

// --- Pixels

ScratchCover::Pixels ScratchCover::ReadPixels(const std::string& name) {
    const Bitmap whole = ReadPicture(name);
    // The last copy is given away to the shown picture. Made here, on the worker, it leaves Read
    // with nothing but moves.
    return {whole, whole, std::vector<std::uint8_t>(whole.bytes.size() / 4, 255), whole};
}

void ScratchCover::ReadAhead() {
    if (!picture || picture == readPicture || picture == awaitedPicture) return;
    awaitedPicture = picture;
    static auto& reader = *new Worker;
    // The name goes along as a copy, so the other thread does not touch the picture.
    reading = reader.Do([name = std::string(picture->ResourcePath())] { return ReadPixels(name); });
}

bool ScratchCover::IsAhead() const {
    return picture == awaitedPicture && reading.valid() &&
           reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void ScratchCover::Read() {
    if (picture == readPicture) return;
    ReadAhead();
    // ReadAhead has made sure that reading belongs to this picture. get waits for the result and
    // can be called just once for each reading.
    Pixels pixels = picture ? reading.get() : Pixels();
    whole = std::move(pixels.whole);
    seen = std::move(pixels.seen);
    left = std::move(pixels.left);
    readPicture = picture;
    awaitedPicture = nullptr;
    gone = 0;
    changed = touchedPart = {};
    shown = left.empty() ? nullptr : Picture::FromBitmap(picture->ResourcePath(), std::move(pixels.fresh));
}

glm::vec2 ScratchCover::PixelsPerUnit() const {
    // Sizes below 1 count as 1, or an object without size would divide by zero.
    return glm::vec2(whole.size) / glm::max(Object().Size(), 1.0f);
}

glm::vec2 ScratchCover::ToPixels(glm::vec2 point) const {
    const Rect all = Object().Rectangle();
    // In an object from y -50 to 50 with 200 rows of pixels, y 30 is 20 units below the top and
    // lands at 40.
    return glm::vec2(point.x - all.min.x, all.Max().y - point.y) * PixelsPerUnit();
}

ScratchCover::Part ScratchCover::ToPixels(const Rect& area) const {
    // Rounding gives two areas with a common edge the same border, so no pixel counts for both.
    // What lies outside the picture is clamped away and may leave the part empty.
    const glm::ivec2 start = glm::round(ToPixels({area.min.x, area.Max().y}));
    const glm::ivec2 end = glm::round(ToPixels({area.Max().x, area.min.y}));
    return {glm::clamp(start, glm::ivec2(0), whole.size), glm::clamp(end, glm::ivec2(0), whole.size)};
}

bool ScratchCover::IsOutdated() {
    // The last condition asks for a new painting once the worker is done, though nothing else has
    // changed.
    return picture != paintedPicture || !changed.IsEmpty() || (picture != readPicture && IsAhead());
}

void ScratchCover::Paint(Brush& brush) {
    paintedPicture = picture;
    ReadAhead();
    // Takes the pixels only when they are ready, so painting does not wait for the worker. Until
    // then the plain picture is painted.
    if (picture == readPicture || IsAhead()) Read();
    Ref<Picture> present = picture;
    if (picture == readPicture) {
        // Only Scratch and Clear fill changed, and both need pixels that were read, so shown
        // exists here.
        if (!changed.IsEmpty()) shown->Pixels().Repaint(seen, changed.start, changed.end - changed.start);
        changed = {};
        present = shown.get();
    }
    if (!present) return;
    brush.picture = present;
    brush.PaintPicture(Object().Rectangle(), present->Part(), color);
}

void ScratchCover::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("picture", picture);
    f("area", area);
    f("width", width);
    f("isScratchable", isScratchable);
}
