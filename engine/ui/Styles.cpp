#include "engine/ui/Styles.h"

#include "engine/text/Log.h"

#include <set>
#include <string>

namespace {

constexpr Color loudPink = Color::Hex(0xFF3DA5);

template<class Entries>
auto Find(const Entries& entries, std::string_view name) -> decltype(&entries.front().style) {
    for (const auto& entry : entries) {
        // Of two entries with one name the first wins; the pointer leads into the asset's own
        // vector.
        if (entry.style.name == name) return &entry.style;
    }
    return nullptr;
}

void TellOnce(std::string_view kind, std::string_view name) {
    static std::set<std::string, std::less<>> told;
    // The set lasts as long as the program, so a style asked for in every frame fills one log
    // line.
    if (told.emplace(name).second) Log::Error("There is no {} style \"{}\"", kind, name);
}

Ref<Styles> All() {
    return LoadData<Styles>("Styles");
}

}

const PanelStyle* Styles::FindPanel(std::string_view name) {
    const Ref<Styles> styles = All();
    return styles ? Find(styles->panels, name) : nullptr;
}

const TextStyle* Styles::FindText(std::string_view name) {
    const Ref<Styles> styles = All();
    return styles ? Find(styles->texts, name) : nullptr;
}

const PanelStyle& Styles::Panel(std::string_view name) {
    if (const PanelStyle* found = FindPanel(name)) return *found;
    TellOnce("panel", name);
    static const PanelStyle standIn{.name = "missing", .top = loudPink, .bottom = loudPink};
    return standIn;
}

const TextStyle& Styles::Text(std::string_view name) {
    if (const TextStyle* found = FindText(name)) return *found;
    TellOnce("text", name);
    static const TextStyle standIn{.name = "missing", .font = "Lato-Medium"};
    return standIn;
}

void Styles::Fields(FieldList& f) {
    f("panels", panels);
    f("texts", texts);
}
