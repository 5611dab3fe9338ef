#include "engine/ui/ScrollBar.h"

#include "engine/ui/GroupOpacity.h"
#include "engine/ui/ScrollArea.h"

#include <algorithm>

namespace {

constexpr float shortest = 48; // a thumb that is still seen

}

float ScrollBar::Value() const {
    return area->Position().y;
}

// The thumb hangs from the upper end of its track.
void ScrollBar::LateFrame() {
    const float track = Object().Size().y;
    const float seen = area->Object().Size().y / std::max(area->content->Size().y, 1.0f);
    const float length = std::clamp(seen * track, shortest, std::max(track, shortest));
    GroupOpacity::Of(Object()).opacity = seen < 1 ? 1 : 0;
    thumb->SetSize({thumb->Size().x, length});
    thumb->SetOffset({0, (std::clamp(Value(), 0.0f, 1.0f) - 1) * (track - length)});
}

void ScrollBar::Fields(FieldList& f) {
    f("area", area);
    f("thumb", thumb);
}
