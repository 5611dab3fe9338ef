/*
 * Draws a text and answers where its characters are. Each such question first arranges the layout
 * for the object's present size, which costs little while nothing has changed. The wanted sizes
 * are measured in two layouts of their own, so that measuring does not disturb the painted one.
 */
#include "engine/ui/Text.h"

#include "engine/ui/Brush.h"

#include <glm/common.hpp>

Text::Text() {
    color = Color::Hex(0xF6EDD9);
    stopsPointers = false;
}

const TextLayout& Text::Arranged() {
    layout.Arrange(*this, glm::max(Object().Size() - 2.0f * freeSides, 0.0f));
    return layout;
}

// --- Sizes

float Text::ContentWidth() {
    // A room of 0 means no limit, so this is the width without shrinking or wrapping.
    wide.Arrange(*this, glm::vec2(0));
    return wide.Extent().x;
}

float Text::ContentHeight(float width) {
    narrow.Arrange(*this, {width, 0});
    return narrow.Extent().y;
}

// --- Characters

Rect Text::CharacterPlace(std::size_t index) {
    const Rect place = Arranged().CharacterPlace(index);
    return {Corner() + place.min, place.size};
}

Rect Text::CaretPlace(std::size_t index) {
    const Rect place = Arranged().CaretPlace(index);
    return {Corner() + place.min, place.size};
}

std::size_t Text::CharacterAt(glm::vec2 ownPoint) {
    return Arranged().CharacterAt(ownPoint - Corner());
}

std::string_view Text::LinkAt(glm::vec2 ownPoint) {
    return Arranged().LinkAt(ownPoint - Corner());
}

// --- What is seen

bool Text::IsOutdated() {
    // The shadow is not part of the layout, so the version cannot tell of it.
    return hasShadow != paintedShadow || Arranged().Version() != paintedVersion;
}

void Text::Paint(Brush& brush) {
    paintedVersion = Arranged().Version();
    paintedShadow = hasShadow;
    brush.PaintText(layout, Corner(), color, hasShadow);
}

void Text::Fields(FieldList& f) {
    Graphic::Fields(f);
    TextContent::Fields(f);
    f("hasShadow", hasShadow);
}
