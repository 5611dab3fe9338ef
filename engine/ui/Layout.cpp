/*
 * Gathers the children that a layout arranges and turns sizes and alignment into places. A derived
 * layout takes the children from Items, asks Wanted for their sizes and Start for the beginning,
 * and has Put write both into a Place.
 */
#include "engine/ui/Layout.h"

#include "engine/ui/FitContent.h"
#include "engine/ui/LayoutPart.h"

#include <algorithm>

const std::vector<Layout::Item>& Layout::Items() {
    // The one list is refilled here, so a reference from an earlier call shows the new content.
    items.clear();
    for (SceneObject* child : Object().Children()) {
        if (!child->IsActive() || !child->IsInterface()) continue;
        const Item item{child, child->Get<LayoutPart>().Get(), child->Get<FitContent>().Get()};
        if (!item.part || !item.part->isIgnored) items.push_back(item);
    }
    if (isReversed) std::ranges::reverse(items);
    return items;
}

float Layout::Item::Wanted(int direction, float width, bool grows) const {
    // A preferred size wins over a fit, and 0 counts as one; only negative numbers mean unset.
    if (part && part->preferred[direction] >= 0) return part->preferred[direction];
    if (fit && fit->Fits(direction)) return direction == 0 ? fit->Width() : fit->Height(width);
    return grows ? 0 : object->Size()[direction];
}

float Layout::Start(int direction, float free) const {
    // With 100 free, a left padding of 10 and a share of 0.5, the start is 60.
    constexpr float shares[] = {0, 0.5f, 1, 0}; // by the values of Across and Upright
    const int side = direction == 0 ? static_cast<int>(across) : static_cast<int>(upright);
    return (direction == 0 ? padding.left : padding.top) + free * shares[side];
}

void Layout::Put(Place& place, int direction, float start, float size) {
    const float pivot = place.pivot[direction];
    place.anchorMin[direction] = place.anchorMax[direction] = static_cast<float>(direction);
    // Heights are anchored at the top, where up is positive: start 10, size 40 and pivot 0.5 give
    // -30.
    place.offset[direction] = direction == 0 ? start + pivot * size : -start - (1 - pivot) * size;
    place.size[direction] = size;
}

void Layout::Fields(FieldList& f) {
    f("padding", padding);
    f("across", across);
    f("upright", upright);
    f("isReversed", isReversed);
}
