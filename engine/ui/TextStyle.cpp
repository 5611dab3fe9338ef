/*
 * Looks text styles up by name and stands a style for its name in fields; an unknown name makes
 * ParseValue return false and leave the style as it was.
 */
#include "engine/ui/TextStyle.h"

#include "engine/ui/Styles.h"

const TextStyle& TextStyle::Named(std::string_view name) {
    return Styles::Text(name);
}

void TextStyle::Parts(FieldList& f) {
    f("font", font);
    f("size", size);
    f("lineHeight", lineHeight);
}

bool ParseValue(std::string_view text, TextStyle& style) {
    const TextStyle* found = Styles::FindText(text);
    if (found) style = *found;
    return found;
}

std::string PrintValue(const TextStyle& style) {
    return style.name;
}
