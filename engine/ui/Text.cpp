#include "engine/ui/Text.h"

#include "engine/ui/Brush.h"

Text::Text() {
    color = Color::Hex(0xF6EDD9);
    stopsPointers = false;
}

const TextLayout& Text::Arranged() {
    layout.Arrange(*this, Object().Size());
    return layout;
}

// --- Sizes

float Text::ContentWidth() {
    measure.Arrange(*this, glm::vec2(0));
    return measure.Extent().x;
}

float Text::ContentHeight(float width) {
    measure.Arrange(*this, {width, 0});
    return measure.Extent().y;
}

// --- Characters

Rect Text::CharacterPlace(std::size_t index) {
    const Rect place = Arranged().CharacterPlace(index);
    return {Object().Rectangle().min + place.min, place.size};
}

std::size_t Text::CharacterAt(glm::vec2 ownPoint) {
    return Arranged().CharacterAt(ownPoint - Object().Rectangle().min);
}

std::string_view Text::LinkAt(glm::vec2 ownPoint) {
    return Arranged().LinkAt(ownPoint - Object().Rectangle().min);
}

// --- What is seen

bool Text::IsOutdated() {
    return hasShadow != paintedShadow || Arranged().Version() != paintedVersion;
}

void Text::Paint(Brush& brush) {
    paintedVersion = Arranged().Version();
    paintedShadow = hasShadow;
    brush.PaintText(layout, Object().Rectangle().min, color, hasShadow);
}

void Text::Fields(FieldList& f) {
    Graphic::Fields(f);
    TextContent::Fields(f);
    f("hasShadow", hasShadow);
}
