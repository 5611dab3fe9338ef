/*
 * Lets the field system read and write the two halves of a tile as a list of integers, and orders
 * and prints tiles. The list has two elements, or none for no tile.
 */
#include "game/table/Bone.h"

#include <fmt/format.h>

namespace {

constexpr BoneValues noTile;
// Differs from noTile, so that a list just resized to 2 also counts as 2 and its halves can be
// written.
constexpr BoneValues unread = {-2, -2};

void* HalfAt(void* values, std::size_t index) {
    static int dropped; // a half of what is no tile
    auto& halves = *static_cast<BoneValues*>(values);
    // No tile has no halves to point to, so a write lands here and leaves it unchanged.
    if (halves == noTile) return &dropped;
    return index == 0 ? &halves.top : &halves.bottom;
}

FieldType ListOfHalves() {
    FieldType type{FieldKind::List};
    type.copy = [](void* to, const void* from) {
        *static_cast<BoneValues*>(to) = *static_cast<const BoneValues*>(from);
    };
    type.element = &FieldTypeOf<int>();
    type.size = [](const void* values) -> std::size_t {
        return *static_cast<const BoneValues*>(values) == noTile ? 0 : 2;
    };
    // Any size but 2 gives no tile.
    type.resize = [](void* values, std::size_t size) {
        *static_cast<BoneValues*>(values) = size == 2 ? unread : noTile;
    };
    type.at = &HalfAt;
    return type;
}

}

template<>
const FieldType& FieldTypeOf<BoneValues>() {
    static const FieldType type = ListOfHalves();
    return type;
}

int Bone::CompareBones(const Bone& x, const Bone& y) {
    // The higher half decides first: 3-5 comes before 6-0, as 5 - 6 is -1. With equal higher
    // halves the sum decides: 5-3 comes before 5-5, as 8 - 10 is -2.
    const int byHigherHalf = x.GetMaxValue() - y.GetMaxValue();
    return byHigherHalf != 0 ? byHigherHalf : x.GetSumValue() - y.GetSumValue();
}

std::string Bone::ToString() const {
    return fmt::format("[{}:{}]", Top(), Bottom());
}
