#pragma once
#include "engine/ui/Layout.h"

#include <tuple>

// Children in one line: what Row and Column have in common. A child that is held at both sides of the line,
// as "left" and "right" do in a column, keeps its distance from them.
class LineLayout : public Layout {
public:
    float gap = 0;

    float ContentWidth() override;
    float ContentHeight(float width) override;

    void Fields(FieldList& f) override;

protected:
    // 0: side by side, 1: one below the other
    explicit LineLayout(int line) : line(line) {}

    bool IsOutdated() override;
    void Arrange() override;

private:
    struct Slot {
        SceneObject* object;
        glm::vec2 size;
        float share; // of the room that is left in the line
    };
    void Measure(glm::vec2 room);
    void ShareRoom(float room);
    float Length(int direction) const;
    bool Stretches(int direction) const;
    auto Rule() const { return std::tuple(padding, across, upright, isReversed, gap); }

    int line;
    std::vector<Slot> slots;
    std::tuple<Sides, Across, Upright, bool, float> arranged;
};
