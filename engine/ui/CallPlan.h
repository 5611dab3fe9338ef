#pragma once
#include "engine/scene/Place.h"
#include "engine/ui/Brush.h"

#include <array>
#include <cstdint>
#include <vector>

class Texture;

// Decides what is drawn in one call: graphics of the same kind with the same texture. One may be drawn before
// its turn if it lies beside all that it passes, so a whole list of rows with names and icons takes three
// calls.
class CallPlan {
public:
    // Where a graphic is, in cells of the area: the first and the last column and row.
    struct Cells {
        std::array<std::uint8_t, 2> first{0, 0}, last{0, 0};
        bool operator==(const Cells&) const = default;
    };
    static Cells CellsOf(glm::vec2 lowest, glm::vec2 highest, const Rect& area);

    struct Call {
        Brush::Kind kind;
        const Texture* texture;
        std::size_t firstIndex = 0;
        std::size_t indexCount = 0;
    };
    void Clear();
    // The number of the call that the next graphic is drawn with.
    int Add(Brush::Kind kind, const Texture* texture, const Cells& cells);

    std::vector<Call> calls;

private:
    static constexpr int side = 128;             // columns and rows
    __extension__ typedef unsigned __int128 Row; // with a bit for each column
    using Covered = std::array<Row, side>;

    static Row ColumnsOf(const Cells& cells);

    std::vector<Covered> covered; // by each call
};
