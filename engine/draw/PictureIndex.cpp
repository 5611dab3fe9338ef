/*
 * Turns the index into text and back, and finds entries by name. Print and Parse must keep the
 * same order of fields: first both counts, then the sheets, then the entries. Blanks separate the
 * fields, so a name must not contain any.
 */
#include "engine/draw/PictureIndex.h"

#include <algorithm>
#include <fmt/format.h>
#include <sstream>

// A binary search, which needs the entries sorted by name. It stops at the first name that is not
// less than the wanted one, which may be a different name, hence the comparison.
const PictureIndex::Entry* PictureIndex::Find(std::string_view name) const {
    const auto found =
        std::lower_bound(entries.begin(), entries.end(), name,
                         [](const Entry& entry, std::string_view name) { return entry.name < name; });
    return found != entries.end() && found->name == name ? &*found : nullptr;
}

std::string PictureIndex::Print() const {
    std::string text = fmt::format("{} {}\n", sheets.size(), entries.size());
    for (const glm::ivec2& sheet : sheets) text += fmt::format("{} {}\n", sheet.x, sheet.y);
    for (const Entry& e : entries) {
        text += fmt::format("{} {} {} {} {} {} {} {} {} {} {} {}\n", e.name, e.sheet, e.corner.x, e.corner.y,
                            e.pixels.x, e.pixels.y, e.size.x, e.size.y, e.slices.x, e.slices.y, e.slices.z,
                            e.slices.w);
    }
    return text;
}

std::optional<PictureIndex> PictureIndex::Parse(const std::string& text) {
    std::istringstream stream(text);
    std::size_t sheetCount = 0, entryCount = 0;
    stream >> sheetCount >> entryCount;
    PictureIndex index;
    // The count is tested before reading, so that a complete list does not touch the stream again.
    // If the text ends early, the failed read stays in the stream and the result is empty.
    for (glm::ivec2 sheet; index.sheets.size() < sheetCount && stream >> sheet.x >> sheet.y;) {
        index.sheets.push_back(sheet);
    }
    for (Entry e; index.entries.size() < entryCount &&
                  stream >> e.name >> e.sheet >> e.corner.x >> e.corner.y >> e.pixels.x >> e.pixels.y >>
                      e.size.x >> e.size.y >> e.slices.x >> e.slices.y >> e.slices.z >> e.slices.w;) {
        index.entries.push_back(e);
    }
    return stream ? std::optional(std::move(index)) : std::nullopt;
}

std::string PictureIndex::FileOf(int sheet) {
    return fmt::format("{}.pixels", sheet);
}
