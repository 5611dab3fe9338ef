/*
 * Lays children out in equal cells. ColumnsIn settles how many go in a row, Extent how large the
 * whole is, and both the wanted size and Arrange build on these two.
 */
#include "engine/ui/Grid.h"

#include <algorithm>
#include <cmath>
#include <utility>

int Grid::ColumnsIn(float width) {
    if (columns > 0) return columns;
    // Rounded up: 7 children in 3 rows take 3 columns.
    if (rows > 0) return std::max(1, (static_cast<int>(Items().size()) + rows - 1) / rows);
    // The last column needs no gap, so one is added to the width: 320 with cells of 100 and gaps
    // of 10 gives 330 / 110 = 3.
    const float fitting = (width - padding.Sum().x + gap.x) / std::max(cell.x + gap.x, 1.0f);
    return std::max(1, static_cast<int>(fitting + 0.001f));
}

// Of so many cells together.
glm::vec2 Grid::Extent(int inRow, std::size_t count) const {
    const int all = static_cast<int>(count);
    const glm::vec2 cells(std::min(inRow, all), (all + inRow - 1) / inRow);
    return glm::max(cells * (cell + gap) - gap, 0.0f);
}

float Grid::ContentWidth() {
    const std::size_t count = Items().size();
    // With neither given, it asks for room for all in one row.
    const int inRow = columns > 0 || rows > 0 ? ColumnsIn(0) : std::max(1, static_cast<int>(count));
    return Extent(inRow, count).x + padding.Sum().x;
}

float Grid::ContentHeight(float width) {
    return Extent(ColumnsIn(width), Items().size()).y + padding.Sum().y;
}

bool Grid::IsOutdated() {
    // The old rule is compared with the one just stored, so asking again says no.
    return std::exchange(arranged, Rule()) != arranged;
}

void Grid::Arrange() {
    const std::vector<Item>& items = Items();
    const glm::vec2 room = glm::max(Object().Size() - padding.Sum(), 0.0f);
    const int inRow = ColumnsIn(Object().Size().x);
    const glm::vec2 free = room - Extent(inRow, items.size());
    // Stretched cells share the width among them.
    const float width =
        across == Across::Stretch ? (room.x + gap.x) / static_cast<float>(inRow) - gap.x : cell.x;
    for (int i = 0; i < static_cast<int>(items.size()); ++i) {
        Place place = items[i].object->Place();
        Put(place, 0, Start(0, free.x) + static_cast<float>(i % inRow) * (width + gap.x), width);
        Put(place, 1, Start(1, free.y) + static_cast<float>(i / inRow) * (cell.y + gap.y), cell.y);
        items[i].object->SetPlace(place);
    }
}

void Grid::Fields(FieldList& f) {
    Layout::Fields(f);
    f("cell", cell);
    f("gap", gap);
    f("columns", columns);
    f("rows", rows);
}
