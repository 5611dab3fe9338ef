/*
 * Finds colours by name in one palette, which is loaded at the first request and then kept.
 */
#include "engine/draw/Palette.h"

#include <algorithm>

const Color* Palette::Find(std::string_view name) {
    static bool isAsked = false;
    static Ref<Palette> palette; // empty while it is read: its colours cannot be named by other names
    // The flag is set before loading starts, so a Find that is called from within LoadData gets
    // null instead of loading a second time.
    if (!std::exchange(isAsked, true)) {
        Classes::Add<Palette>("Palette");
        palette = LoadData<Palette>("Palette");
    }
    if (!palette) return nullptr;
    const auto found = std::find_if(palette->colors.begin(), palette->colors.end(),
                                    [=](const Entry& entry) { return entry.name == name; });
    return found == palette->colors.end() ? nullptr : &found->color;
}

void Palette::Fields(FieldList& f) {
    f("colors", colors);
}

void Palette::Entry::Fields(FieldList& f) {
    f("name", name);
    f("color", color);
}
