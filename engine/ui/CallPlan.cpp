/*
 * Gathers graphics, added in drawing order, into shared calls. Each entry of calls has a grid in
 * covered at the same index, which marks the cells its graphics touch. Clear empties both for a
 * new plan.
 */
#include "engine/ui/CallPlan.h"

#include <algorithm>
#include <glm/common.hpp>

// What lies outside counts to the cells at the border.
CallPlan::Cells CallPlan::CellsOf(glm::vec2 lowest, glm::vec2 highest, const Rect& area) {
    const glm::vec2 scale = glm::vec2(side) / glm::max(area.size, 0.0001f);
    const auto cell = [&](glm::vec2 point) {
        const glm::vec2 inside = glm::clamp((point - area.min) * scale, 0.0f, side - 1.0f);
        return std::array{static_cast<std::uint8_t>(inside.x), static_cast<std::uint8_t>(inside.y)};
    };
    return {cell(lowest), cell(highest)};
}

CallPlan::Row CallPlan::ColumnsOf(const Cells& cells) {
    // For columns 2 to 4 the left shift keeps bits 2 and up, the right one bits 0 to 4; together
    // they leave 0b11100.
    return ~Row{0} << cells.first[0] & ~Row{0} >> (side - 1 - cells.last[0]);
}

void CallPlan::Clear() {
    calls.clear();
    covered.clear();
}

int CallPlan::Add(Brush::Kind kind, const Texture* texture, const Cells& cells) {
    const Row itsColumns = ColumnsOf(cells);
    const auto touches = [&](const Covered& call) {
        return std::any_of(call.begin() + cells.first[1], call.begin() + cells.last[1] + 1,
                           [=](Row row) { return (row & itsColumns) != 0; });
    };
    std::size_t call = calls.size();
    for (std::size_t i = calls.size(); i-- > 0;) {
        // Asked before the overlap, since a graphic may lie over others of the call that it joins.
        if (calls[i].kind == kind && calls[i].texture == texture) {
            call = i;
            break;
        }
        // It must not pass this call, or it would be drawn under what it should cover.
        if (touches(covered[i])) break;
    }
    if (call == calls.size()) {
        calls.push_back({kind, texture});
        covered.push_back({});
    }
    for (int row = cells.first[1]; row <= cells.last[1]; ++row) covered[call][row] |= itsColumns;
    return static_cast<int>(call);
}
