/*
 * Says where one tile hangs and what its free end is worth. Places are compared field by field, so
 * a first tile needs one fixed form, which the constructor and Normalize give it: no parent, and
 * Right for its side. GenerateTableBoneDescription checks a place before it makes it;
 * TurnTableBoneDescription takes for granted that the two tiles fit.
 */
#include "game/table/TableBoneDescription.h"

#include "engine/scene/EnumNames.h"

#include <fmt/format.h>

TableBoneDescription::TableBoneDescription(const Bone& bone, const Bone& parent, Direction parentDirection)
    : bone(bone),
      parent(parent),
      parentDirection(parentDirection) {
    Normalize();
}

void TableBoneDescription::Normalize() {
    if (HasParent()) return;
    parent = Bone();
    parentDirection = Direction::Right;
}

std::string_view TableBoneDescription::FindFault() const {
    if (!bone.IsInSet()) return "a tile laid is none of the set";
    if (HasParent() && !parent.IsInSet()) return "a tile hangs on one that is none of the set";
    // The side of a first tile is looked at too, although it means nothing there, so Normalize has
    // to come before.
    if (parentDirection < Direction::Right || parentDirection > Direction::Bottom)
        return "a tile hangs on no side";
    return {};
}

std::optional<TableBoneDescription>
TableBoneDescription::GenerateTableBoneDescription(const Bone& bone, const Bone& parent,
                                                   Direction parentDirection) {
    const bool isEnd = parentDirection == Direction::Top || parentDirection == Direction::Bottom;
    // Right and Left are long sides, and there a tile can be laid against a double alone.
    if (!isEnd && !parent.IsDouble()) return std::nullopt;
    if (!Bone::IfFits(parent, bone, parentDirection)) return std::nullopt;
    return TableBoneDescription(bone, parent, parentDirection);
}

TableBoneDescription TableBoneDescription::TurnTableBoneDescription(const Bone& bone, const Bone& parent) {
    // On 5-3, a 3-6 has no 5 and so hangs at Bottom.
    return {bone, parent, bone.Has(parent.Top()) ? Direction::Top : Direction::Bottom};
}

int TableBoneDescription::GetPossibleBonePoints() const {
    // 5-3 on 6-5 adds its outer 3, and 4-4 on 6-4 all of its 8; a first 6-4 has both ends open and
    // adds 10.
    return !HasParent() || bone.IsDouble() ? bone.GetSumValue() : GetNeededBonePoints();
}

int TableBoneDescription::GetNeededBonePoints() const {
    return parent.Has(bone.Top()) ? bone.Bottom() : bone.Top();
}

bool TableBoneDescription::Compare(TableBoneDescription other) const {
    TableBoneDescription mine = *this;
    mine.Normalize();
    other.Normalize();
    return mine == other;
}

std::string TableBoneDescription::ToString() const {
    return fmt::format("bone - {}\nparent - {}\nparentDirection - {}", bone.ToString(),
                       HasParent() ? parent.ToString() : "", EnumNames<Direction>::Of(parentDirection));
}

void TableBoneDescription::Fields(FieldList& f) {
    f("bone", bone);
    f("parent", parent);
    f("parentDirection", parentDirection);
}
