#pragma once
#include "game/table/TableBoneDescription.h"

#include <cstdint>
#include <vector>

// One thing that a bot does: it passes, draws this tile, or lays it there.
struct Move {
    enum class Type : std::int32_t { Pass, Boneyard, Bone };

    Type type = Type::Pass;
    TableBoneDescription boneDescription;
};

// All that it does in a turn, one after the other.
struct Turn {
    std::vector<Move> moves;

    void AddMove(Move::Type type, const TableBoneDescription& description = {}) {
        moves.push_back({type, description});
    }
};
