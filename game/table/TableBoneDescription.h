#pragma once
#include "game/table/Bone.h"
#include "game/table/Direction.h"

#include <optional>
#include <string>
#include <string_view>

// Where a tile lies in the line of play: on which side of which other tile. The first one hangs on none.
struct TableBoneDescription {
    Bone bone;
    Bone parent;
    Direction parentDirection = Direction::Right;

    TableBoneDescription() = default;
    TableBoneDescription(const Bone& bone, const Bone& parent = {},
                         Direction parentDirection = Direction::Right);

    bool HasParent() const { return parent.IsValid(); }

    // What came from a server in the form that all others have.
    void Normalize();
    // Why no tile can lie like this, wherever the others are. Empty if one can.
    std::string_view FindFault() const;

    // The bone on that side of the parent, or nothing if it does not fit there.
    static std::optional<TableBoneDescription>
    GenerateTableBoneDescription(const Bone& bone, const Bone& parent, Direction parentDirection);
    // The bone on the end of the parent that it fits.
    static TableBoneDescription TurnTableBoneDescription(const Bone& bone, const Bone& parent);

    // What the tile adds to the sum of the open ends as it lies there.
    int GetPossibleBonePoints() const;
    // The half at its outer end.
    int GetNeededBonePoints() const;

    // Whether both mean the same place, in whatever form they came.
    bool Compare(TableBoneDescription other) const;
    friend bool operator==(const TableBoneDescription&, const TableBoneDescription&) = default;

    std::string ToString() const;

    void Fields(FieldList& f);
};
