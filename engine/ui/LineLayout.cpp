/*
 * Measures children in a line and places them one after the other. Measure fills the slots with
 * sizes, ShareRoom gives out what is left along the line, and Length sums them up for Arrange and
 * for the two content sizes. The slots belong to the latest Measure, so each of these methods
 * measures anew before it reads them. In the index of a vector, 0 is the width and 1 the height.
 */
#include "engine/ui/LineLayout.h"

#include "engine/ui/LayoutPart.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float any = -1; // room that has no limit

// Anchors that lie apart tie the size to the parent's, so the layout must not set it in that
// direction.
bool IsHeld(const SceneObject& object, int direction) {
    return object.Place().anchorMin[direction] != object.Place().anchorMax[direction];
}

}

bool LineLayout::Stretches(int direction) const {
    return direction == 0 ? across == Across::Stretch : upright == Upright::Stretch;
}

// How large each child is in this room. The heights come last, since they follow from the widths.
void LineLayout::Measure(glm::vec2 room) {
    const std::vector<Item>& items = Items();
    slots.clear();
    for (const Item& item : items) {
        const float share = item.part ? item.part->stretch[line] : 0;
        slots.push_back({item.object, glm::vec2(0), share});
    }
    // One child with a stretch of its own is enough to switch off the even sharing: then only
    // those with a stretch grow.
    const bool isShared = std::ranges::any_of(slots, [](const Slot& slot) { return slot.share > 0; });
    for (Slot& slot : slots) {
        if (!isShared && Stretches(line)) slot.share = 1;
    }
    // Widths must be complete, with the room shared out, before the heights are asked for, because
    // Wanted gets slot.size.x.
    for (const int direction : {0, 1}) {
        for (std::size_t i = 0; i < slots.size(); ++i) {
            Slot& slot = slots[i];
            if (direction != line && IsHeld(*slot.object, direction)) {
                slot.size[direction] = slot.object->Size()[direction];
            } else if (direction != line && Stretches(direction) && room[direction] != any) {
                slot.size[direction] = room[direction];
            } else {
                // Who gets a share starts from nothing unless it has a preferred or fitted size;
                // otherwise its present size would count, and it could not become smaller again.
                const bool grows = direction == line && slot.share > 0;
                slot.size[direction] = items[i].Wanted(direction, slot.size.x, grows);
            }
        }
        if (direction == line && room[line] != any) ShareRoom(room[line]);
    }
}

void LineLayout::ShareRoom(float room) {
    float shares = 0;
    for (const Slot& slot : slots) shares += slot.share;
    const float free = room - Length(line);
    // Children that are too long already keep their sizes and reach out of the room. Without
    // shares the division would be by zero.
    if (shares == 0 || free <= 0) return;
    // With 200 free and shares of 1 and 3, the children gain 50 and 150.
    for (Slot& slot : slots) slot.size[line] += free * slot.share / shares;
}

float LineLayout::Length(int direction) const {
    // Taking at least 1 keeps the unsigned count from wrapping round when there are no children.
    // Three of 100 with a gap of 10 make 320.
    float sum = gap * static_cast<float>(std::max<std::size_t>(slots.size(), 1) - 1), largest = 0;
    for (const Slot& slot : slots) {
        sum += slot.size[direction];
        largest = std::max(largest, slot.size[direction]);
    }
    return direction == line ? sum : largest;
}

bool LineLayout::IsOutdated() {
    // Compares the old rule with the one just stored, so a change is reported once and the next
    // call returns false.
    return std::exchange(arranged, Rule()) != arranged;
}

void LineLayout::Arrange() {
    const glm::vec2 room = glm::max(Object().Size() - padding.Sum(), 0.0f);
    Measure(room);
    const int beside = 1 - line;
    float start = Start(line, room[line] - Length(line));
    for (const Slot& slot : slots) {
        Place place = slot.object->Place();
        Put(place, line, start, slot.size[line]);
        if (!IsHeld(*slot.object, beside)) {
            Put(place, beside, Start(beside, room[beside] - slot.size[beside]), slot.size[beside]);
        }
        slot.object->SetPlace(place);
        start += slot.size[line] + gap;
    }
}

float LineLayout::ContentWidth() {
    // Without a limit nothing is stretched to the room, and what remains is the size the children
    // ask for.
    Measure({any, any});
    return Length(0) + padding.Sum().x;
}

float LineLayout::ContentHeight(float width) {
    Measure({std::max(width - padding.Sum().x, 0.0f), any});
    return Length(1) + padding.Sum().y;
}

void LineLayout::Fields(FieldList& f) {
    Layout::Fields(f);
    f("gap", gap);
}
