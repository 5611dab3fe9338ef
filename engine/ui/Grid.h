#pragma once
#include "engine/ui/Layout.h"

#include <glm/vec2.hpp>
#include <tuple>

// Children in cells of one size, row by row from the top.
class Grid : public Layout {
public:
    glm::vec2 cell{100, 100};
    glm::vec2 gap{0};
    int columns = 0; // as many as fit, if neither is given
    int rows = 0;    // then there are as many columns as that takes

    float ContentWidth() override;
    float ContentHeight(float width) override;

    void Fields(FieldList& f) override;

protected:
    bool IsOutdated() override;
    void Arrange() override;

private:
    int ColumnsIn(float width);
    glm::vec2 Extent(int inRow, std::size_t count) const;
    auto Rule() const { return std::tuple(padding, across, upright, isReversed, cell, gap, columns, rows); }

    std::tuple<Sides, Across, Upright, bool, glm::vec2, glm::vec2, int, int> arranged;
};
