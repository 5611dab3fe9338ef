/*
 * Holds the line of play as a list of tiles, each naming the one it hangs on, back to a single
 * first tile. OpenEnds works out where the line can go on and keeps the answer; values, points,
 * places for a tile and locks come from it. Whatever adds tiles or changes their sides has to drop
 * that answer. RestructureTrain makes a double the first tile, and Compare relies on this to know
 * the same line again when it began differently. MakeRoot climbs from parent to parent and needs a
 * line in which FindFault finds nothing.
 */
#include "game/table/TableTrain.h"

#include "game/basics/LogProvider.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <fmt/ranges.h>
#include <stdexcept>

namespace {

using Sides = std::uint8_t; // a bit for each Direction

constexpr Sides Only(Direction side) {
    return static_cast<Sides>(1 << (static_cast<int>(side) & 7));
}
constexpr Sides longSides = Only(Direction::Right) | Only(Direction::Left);
constexpr Sides ends = Only(Direction::Top) | Only(Direction::Bottom);
constexpr Direction all[] = {Direction::Right, Direction::Left, Direction::Top, Direction::Bottom};

const EngineLog& logger = LogProvider::GetLogger("TableTrain");

bool IsLongSide(Direction side) {
    return side == Direction::Right || side == Direction::Left;
}

// With halves from 0 to 6 a value is on seven tiles, its double counted once.
constexpr int bonesOfEachValue = Bone::highestHalf + 1;

// A place for each tile as it lies, and one that no tile has.
constexpr std::size_t places = 64;
// Three bits for each half: 5-3 is at 5 * 8 + 3 = 43 and 3-5 at 29. A half above 7 would fall on
// another tile's place.
std::size_t PlaceOf(const Bone& bone) {
    return static_cast<std::size_t>((bone.Top() & 7) << 3 | (bone.Bottom() & 7));
}

Direction SideToParent(const TableBoneDescription& description) {
    // A double lies across and is taken to touch its parent with Left, so Right is where it goes
    // on.
    if (description.bone.IsDouble()) return Direction::Left;
    return description.parent.Has(description.bone.Top()) ? Direction::Top : Direction::Bottom;
}

// The sides at which the line can go on. A spinner opens its ends once both long sides are taken.
Sides FreeSides(const TableBoneDescription& description, Sides taken, bool isAllFive) {
    const bool isDouble = description.bone.IsDouble();
    const bool isSpinner = isDouble && !description.HasParent();
    Sides free = isDouble ? longSides : ends;
    if (isSpinner && isAllFive) free |= ends;
    if (description.HasParent()) free &= ~Only(SideToParent(description));
    free &= ~taken;
    // The ends wait for the long sides: in All Five a spinner with a tile at Right has Left, Top
    // and Bottom remaining and gives Left alone. With both long sides taken it gives Top and
    // Bottom.
    return isDouble && (free & longSides) ? free & longSides : free;
}

void LogCheck(const TableTrain::Values& values, std::span<const Bone> possibleBones, const int* playable) {
    std::string text = "## CheckForLock\nfreevalues - ";
    for (const int value : values) text += fmt::format("{}, ", value);
    text += "\npossible bones - ";
    for (const Bone& bone : possibleBones) text += bone.ToString() + ", ";
    text += '\n';
    if (playable) text += fmt::format("has common - {}", *playable);
    logger.Debug("{}", text);
}

}

void TableTrain::Reset() {
    train.clear();
    openEnds.reset();
    spinnerFound = false;
}

void TableTrain::AddBone(const TableBoneDescription& description) {
    train.reserve(Bone::setSize);
    train.push_back(description);
    openEnds.reset();
}

void TableTrain::Normalize() {
    for (TableBoneDescription& description : train) description.Normalize();
}

std::optional<TableBoneDescription> TableTrain::Spinner() {
    for (const TableBoneDescription& description : train) {
        if (description.HasParent() || !description.bone.IsDouble()) continue;
        spinnerFound = true;
        return description;
    }
    return std::nullopt;
}

bool TableTrain::RestructureTrain() {
    Normalize();
    // False also when the spinner is known already, not just when there is none.
    if (spinnerFound || train.size() <= 1) return false;
    if (HasSpinner()) return true;
    const auto spinner =
        std::find_if(train.begin(), train.end(),
                     [](const TableBoneDescription& description) { return description.bone.IsDouble(); });
    if (spinner == train.end()) return false;
    MakeRoot(static_cast<std::size_t>(spinner - train.begin()));
    spinnerFound = true;
    return true;
}

std::size_t TableTrain::Find(const Bone& bone) const {
    const auto found = std::find_if(train.begin(), train.end(), [&](const TableBoneDescription& description) {
        return description.bone == bone;
    });
    if (found == train.end()) throw std::out_of_range("the line of play has no " + bone.ToString());
    return static_cast<std::size_t>(found - train.begin());
}

// Turns round who hangs on whom between the old root and the new one. No tile moves.
void TableTrain::MakeRoot(std::size_t spinner) {
    // From the new root up to the old one. The chain must have at least two tiles: a double
    // without a parent is a spinner already and needs no turning.
    FixedList<std::size_t, Bone::setSize> chain;
    chain.Add(spinner);
    while (train[chain.back()].HasParent()) chain.Add(Find(train[chain.back()].parent));

    openEnds.reset();
    const Bone root = train[spinner].bone;
    // Read before anything is overwritten: the tile next to the old root tells from which end of
    // it the double's arm went off. Say 3-5 came first, 5-5 lies at its Bottom and 5-2 beyond.
    // Then 5-5 becomes the root, 3-5 hangs on its Left and 5-2 on its Right.
    const bool isAtBottom = train[chain[chain.size() - 2]].parentDirection == Direction::Bottom;
    const Direction oldLineSide = isAtBottom ? Direction::Left : Direction::Right;
    const Direction farSide = isAtBottom ? Direction::Right : Direction::Left;
    // Comes before the old line is hung on the root, or this loop would put that on the far side
    // too.
    for (TableBoneDescription& description : train) {
        if (description.parent == root) description.parentDirection = farSide;
    }
    train[spinner] = {root};
    train[chain[1]] = {train[chain[1]].bone, root, oldLineSide};
    // Each former parent now hangs on its former child by Top or Bottom. That suits tiles that are
    // no doubles, and none is a double here as long as parents stand before their children in the
    // list, since the chosen double is the first one there.
    for (std::size_t i = 2; i < chain.size(); ++i) {
        train[chain[i]] =
            TableBoneDescription::TurnTableBoneDescription(train[chain[i]].bone, train[chain[i - 1]].bone);
    }
}

TableTrain::Directions TableTrain::GetFreeDirections(const TableBoneDescription& description) const {
    Sides taken = 0;
    for (const TableBoneDescription& other : train) {
        if (other.parent == description.bone) taken |= Only(other.parentDirection);
    }
    const Sides free = FreeSides(description, taken, IsAllFive());
    Directions directions;
    for (const Direction side : all) {
        if (free & Only(side)) directions.Add(side);
    }
    return directions;
}

bool TableTrain::IsSideOpen(int value, const TableBoneDescription& description) const {
    const Directions free = GetFreeDirections(description);
    return std::any_of(free.begin(), free.end(), [&](Direction side) {
        return value == (side == Direction::Top ? description.bone.Top() : description.bone.Bottom());
    });
}

const TableTrain::Ends& TableTrain::OpenEnds() const {
    const bool isAllFive = IsAllFive();
    // The game decides whether a spinner's ends open, so an answer kept for the other rules does
    // not serve.
    if (openEnds && openEnds->isAllFive == isAllFive) return openEnds->ends;

    std::array<Sides, places> taken{};
    for (const TableBoneDescription& description : train) {
        if (description.HasParent()) taken[PlaceOf(description.parent)] |= Only(description.parentDirection);
    }
    openEnds.emplace().isAllFive = isAllFive;
    Ends& open = openEnds->ends;
    for (std::size_t i = 0; i < train.size(); ++i) {
        const Sides free = FreeSides(train[i], taken[PlaceOf(train[i].bone)], isAllFive);
        // One end for a double even if both long sides are free, else a lone 5-5 would count 20
        // instead of 10.
        if (free & longSides) {
            open.Add({i, free & Only(Direction::Right) ? Direction::Right : Direction::Left});
            continue;
        }
        if (free & Only(Direction::Top)) open.Add({i, Direction::Top});
        if (free & Only(Direction::Bottom)) open.Add({i, Direction::Bottom});
    }
    return open;
}

int TableTrain::ValueOf(const End& end) const {
    const Bone& bone = train[end.index].bone;
    return end.side == Direction::Bottom ? bone.Bottom() : bone.Top();
}

// A double that ends an arm counts with both halves; a spinner's own ends, within the line, with none.
int TableTrain::PointsOf(const End& end) const {
    if (IsLongSide(end.side)) return train[end.index].bone.GetSumValue();
    return train[end.index].bone.IsDouble() ? 0 : ValueOf(end);
}

TableTrain::Values TableTrain::GetAcceptableValues() const {
    Values values;
    for (const End& end : OpenEnds()) {
        if (!values.Has(ValueOf(end))) values.Add(ValueOf(end));
    }
    return values;
}

TableTrain::Values TableTrain::GetFreeValues() const {
    const Values values = GetAcceptableValues();
    logger.Debug("free values: {}", fmt::join(values, ","));
    return values;
}

FixedList<TableTrain::OpenBone, Bone::setSize> TableTrain::GetBonesAndFreeValues() const {
    FixedList<OpenBone, Bone::setSize> bones;
    for (const End& end : OpenEnds()) {
        const TableBoneDescription& description = train[end.index];
        if (bones.empty() || bones.back().description != description) bones.Add({description, {}});
        bones.back().values.Add(ValueOf(end));
    }
    return bones;
}

TableTrain::Bones TableTrain::GetFreeBonesDescriptions(bool forCalculation) const {
    Bones bones;
    for (const End& end : OpenEnds()) {
        const TableBoneDescription& description = train[end.index];
        // For a sum each end that counts is wanted, so a lone 6-4 comes twice and a spinner's own
        // ends not at all. Otherwise each tile comes once.
        const bool isWanted = forCalculation ? IsLongSide(end.side) || !description.bone.IsDouble()
                                             : bones.empty() || bones.back() != description;
        if (isWanted) bones.Add(description);
    }
    return bones;
}

int TableTrain::GetTableSum() const {
    int sum = 0;
    for (const End& end : OpenEnds()) sum += PointsOf(end);
    return sum;
}

bool TableTrain::IsTableSumRounded() const {
    const int sum = GetTableSum();
    // Without the first test a sum of 0 would pass, since 0 % 5 is 0. 15 passes, 12 does not.
    return sum > 0 && sum % 5 == 0;
}

FixedList<TableTrain::Position, TableTrain::mostOpenSides>
TableTrain::GetBonePossiblePositions(const Bone& bone) {
    FixedList<Position, mostOpenSides> positions;
    for (const TableBoneDescription& open : GetFreeBonesDescriptions(false)) {
        for (const Direction side : GetFreeDirections(open)) {
            const auto position = TableBoneDescription::GenerateTableBoneDescription(bone, open.bone, side);
            if (!position) continue;
            // The sum is that of the line with the tile laid. The lists gone through are copies,
            // so a trial does not disturb them.
            SimulateBone(*position, [&](const TableTrain& line) {
                positions.Add({*position, line.GetTableSum()});
            });
        }
    }
    return positions;
}

bool TableTrain::IsLocked() const {
    // all_of says yes to an empty list, but a line not yet begun is not locked.
    if (train.empty()) return false;
    const Values values = GetAcceptableValues();
    // Locked for everybody: once all tiles with an open value lie in the line, no hand and no
    // boneyard can have one more.
    return std::all_of(values.begin(), values.end(), [this](int value) {
        return std::count_if(train.begin(), train.end(), [=](const TableBoneDescription& description) {
                   return description.bone.Has(value);
               }) == bonesOfEachValue;
    });
}

bool TableTrain::CheckForLock(std::span<const Bone> possibleBones) const {
    if (train.empty()) return false;
    const Values values = GetAcceptableValues();
    const auto playable = std::find_if(values.begin(), values.end(), [&](int value) {
        return std::any_of(possibleBones.begin(), possibleBones.end(),
                           [=](const Bone& bone) { return bone.Has(value); });
    });
    if (logger.IsDebugEnabled())
        LogCheck(values, possibleBones, playable == values.end() ? nullptr : playable);
    // Locked for these tiles alone; with none given, a line that has begun counts as locked.
    return playable == values.end();
}

std::string_view TableTrain::FindFault() const {
    constexpr std::size_t nowhere = places;
    std::array<std::size_t, places> lies;
    lies.fill(nowhere);
    std::size_t roots = 0;
    for (std::size_t i = 0; i < train.size(); ++i) {
        if (const std::string_view fault = train[i].FindFault(); !fault.empty()) return fault;
        const Bone& bone = train[i].bone;
        if (lies[PlaceOf(bone)] != nowhere) return "the line has a tile twice";
        // Noted both ways round, so that 3-5 after 5-3 is seen as the same tile.
        lies[PlaceOf(bone)] = lies[PlaceOf({bone.Bottom(), bone.Top()})] = i;
        if (!train[i].HasParent()) ++roots;
    }
    if (!train.empty() && roots != 1) return "the line has not one first tile";
    for (const TableBoneDescription& description : train) {
        const TableBoneDescription* at = &description;
        for (std::size_t steps = 0; at->HasParent(); ++steps) {
            const std::size_t parent = lies[PlaceOf(at->parent)];
            // Both ways round lead to the same index, so this also asks whether the parent lies
            // just as it is named.
            if (parent == nowhere || train[parent].bone != at->parent)
                return "a tile of the line hangs on nothing";
            // Without a circle the first tile is reached in fewer steps than there are tiles.
            if (steps == train.size()) return "the line goes round in a circle";
            at = &train[parent];
        }
    }
    return {};
}

bool TableTrain::Compare(const TableTrain& other) const {
    // Copies, since restructuring changes a line. Tiles that the other has beyond these make no
    // difference.
    TableTrain mine = *this;
    TableTrain others = other;
    mine.RestructureTrain();
    others.RestructureTrain();
    return std::all_of(mine.train.begin(), mine.train.end(), [&](const TableBoneDescription& description) {
        return std::find(others.train.begin(), others.train.end(), description) != others.train.end();
    });
}

void TableTrain::Fields(FieldList& f) {
    // f may put another line in place of this one, and the kept ends would still be those of the
    // old.
    openEnds.reset();
    f("train", train);
    f("spinnerFound", spinnerFound);
}
