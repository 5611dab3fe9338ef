#pragma once
#include "engine/scene/Fields.h"
#include "game/table/Direction.h"

#include <cstddef>
#include <string>

// The two halves of a tile. Messages have them as a list, and an empty one for no tile.
struct BoneValues {
    int top = -1;
    int bottom = -1;

    friend bool operator==(const BoneValues&, const BoneValues&) = default;
};

template<>
const FieldType& FieldTypeOf<BoneValues>();

// A tile as somebody holds or has laid it: 3-5 and 5-3 are the same tile, turned. Both halves of no tile
// are -1.
struct Bone {
    static constexpr int highestHalf = 6;
    static constexpr std::size_t setSize = 28;

    BoneValues values;

    Bone() = default;
    Bone(int topValue, int bottomValue) : values{topValue, bottomValue} {}

    int Top() const { return values.top; }
    int Bottom() const { return values.bottom; }

    // The same tile, not turned.
    bool IsEqual(const Bone& other) const { return values == other.values; }
    friend bool operator==(const Bone&, const Bone&) = default;

    bool IsValid() const { return Top() >= 0 && Bottom() >= 0; }
    bool IsInSet() const { return IsValid() && GetMaxValue() <= highestHalf; }
    bool IsDouble() const { return Top() == Bottom(); }
    // The tile with these halves, turned or not.
    bool IsBone(int i, int j) const { return (Top() == i && Bottom() == j) || (Top() == j && Bottom() == i); }
    bool HasCommon(int i, int j = -1) const { return Has(i) || Has(j); }
    bool Has(int value) const { return Top() == value || Bottom() == value; }

    int GetSumValue() const { return Top() + Bottom(); }
    int GetMaxValue() const { return Top() > Bottom() ? Top() : Bottom(); }

    // Whether b2 can hang on that end of b1.
    static bool IfFits(const Bone& b1, const Bone& b2, Direction directionToChild) {
        return b2.Has(directionToChild == Direction::Bottom ? b1.Bottom() : b1.Top());
    }

    void Swap() { values = {Bottom(), Top()}; }

    // The order of a sorted hand: by the higher half, then by the sum. Below 0 if x comes first.
    static int CompareBones(const Bone& x, const Bone& y);

    std::string ToString() const; // "[3:5]"

    void Fields(FieldList& f) { f("values", values); }
};
