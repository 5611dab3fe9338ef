#pragma once
#include <glm/vec2.hpp>

// A component that knows how large its object should be to show it well: a text, a picture, a row of buttons.
struct IContent {
    virtual ~IContent() = default;
    virtual float ContentWidth() = 0;
    // Once the object has this width: a narrow text needs more lines.
    virtual float ContentHeight(float width) = 0;
    // How much of the object's rectangle is to stay free on each side, across and upright.
    virtual void SetFreeSides(glm::vec2 /*free*/) {}
};
