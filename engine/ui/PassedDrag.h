#pragma once
#include "engine/input/Pointer.h"

// A drag that goes the other way belongs to whatever lies around: a row of cards in a page that scrolls down
// leaves the upright drags to the page.
class PassedDrag {
public:
    enum class Direction : std::uint8_t { Both, Across, Upright };

    // Whether the drag was passed on from this object, which wants only those of one direction.
    bool Begin(SceneObject& from, const PointerEvent& event, Direction wanted);
    bool Continue(const PointerEvent& event);
    bool End(const PointerEvent& event);

    PassedDrag() = default;
    PassedDrag(const PassedDrag&) = delete;
    PassedDrag& operator=(const PassedDrag&) = delete;
    ~PassedDrag() { End(last); } // a row that goes under the finger lets its page go

private:
    Ref<SceneObject> taker;
    PointerEvent last;
};
