#include "engine/ui/Text.h"

Text::Text() {
    color = Color::Hex(0xF6EDD9);
    stopsPointers = false;
}

float Text::ContentWidth() {
    return 0;
}

float Text::ContentHeight(float) {
    return 0;
}

Rect Text::CharacterPlace(std::size_t) {
    return {};
}

std::size_t Text::CharacterAt(glm::vec2) {
    return 0;
}

std::string_view Text::LinkAt(glm::vec2) {
    return {};
}

bool Text::IsOutdated() {
    return false;
}

void Text::Draw(Brush&) {}

void Text::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("text", text);
    f("style", style);
    style.Parts(f);
    f("align", align);
    f("vertical", vertical);
    f("wraps", wraps);
    f("isPlain", isPlain);
    f("hasShadow", hasShadow);
}
