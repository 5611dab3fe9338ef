#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/IContent.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Distances from the four sides of a rectangle. Templates write one number for all, two (across, upright), or
// four: left, top, right, bottom.
struct Sides {
    float left = 0, top = 0, right = 0, bottom = 0;

    bool operator==(const Sides&) const = default;
};

bool ParseValue(std::string_view text, Sides& sides);
std::string PrintValue(const Sides& sides);

// Arranges the children of its object: the base of Row, Column and Grid. Inactive children take no room.
//
// Children keep the size that they have, unless they have a FitContent or a LayoutPart that says otherwise.
class Layout : public Component, public IContent {
public:
    enum class Across : std::uint8_t { Left, Center, Right, Stretch };
    enum class Upright : std::uint8_t { Top, Middle, Bottom, Stretch };

    Sides padding;
    Across across = Across::Left; // where the children lie in the room they have, or that they fill it
    Upright upright = Upright::Top;
    bool isReversed = false; // the last child comes first

    // Arranges everything in and around this object at once, for who needs the places before the frame ends.
    static void ArrangeNow(SceneObject& object);

    void Fields(FieldList& f) override;
};
