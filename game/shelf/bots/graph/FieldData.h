#pragma once
#include "game/table/Bone.h"
#include "game/table/FixedList.h"

#include <array>
#include <cstddef>

class MatchData;

// An open end of the line. A double counts with both halves.
struct FieldDomino {
    int Value = 0;
    bool IsDouble = false;

    bool Fits(const Bone& bone) const { return bone.Has(Value); }
    friend bool operator==(const FieldDomino&, const FieldDomino&) = default;
};

// The table as the searching bot thinks of it: only the open ends and the points, small enough to be copied
// for each move that it tries. It always goes by All Fives, whatever the room plays.
struct FieldData {
    static constexpr std::size_t mostSeats = 4;
    static constexpr int noSpinner = -1;
    static constexpr int closedSpinner = 5; // all of its sides are taken

    FixedList<FieldDomino, 4> Dominoes;
    int SpinnerIndex = noSpinner; // the end that is the spinner itself
    std::array<int, mostSeats> Score{};

    static FieldData GetTableTrain(const MatchData& match);
    // The line that this tile opens. The points of earlier rounds don't matter yet.
    static FieldData GetFirstMove(const Bone& bone);
    // The line after this tile was laid on an end that it fits.
    FieldData GetNewFieldData(const Bone& bone, std::size_t end) const;

    // What the open ends score.
    int GetPoints() const;
};
