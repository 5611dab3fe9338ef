#pragma once
#include "engine/scene/Fields.h"

#include <cstdint>
#include <string>
#include <string_view>

// A role that text has in the interface: a dialog's title, a caption, a score. The styles of the game have
// names and stand in assets/config/TextStyles.xml.
struct TextStyle {
    std::string name;
    std::string font;        // a file of assets/fonts, without its ending
    float size = 44;         // in units of the canvas
    float lineHeight = 1.2f; // from line to line, in sizes

    // An unknown name gives the first style and a log line.
    static const TextStyle& Named(std::string_view name);

    bool operator==(const TextStyle&) const = default;

    // All but the name.
    void Parts(FieldList& f);
};

bool ParseValue(std::string_view text, TextStyle& style);
std::string PrintValue(const TextStyle& style);
