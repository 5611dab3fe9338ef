#pragma once

// A component that knows how large its object should be to show it well: a text, a picture, a row of buttons.
struct IContent {
    virtual ~IContent() = default;
    virtual float ContentWidth() = 0;
    // Once the object has this width: a narrow text needs more lines.
    virtual float ContentHeight(float width) = 0;
};
