#pragma once
#include "game/data/DominoMatchType.h"
#include "game/table/FixedList.h"
#include "game/table/TableBoneDescription.h"

#include <optional>
#include <span>
#include <string_view>
#include <vector>

// The line of play of one round: the tiles on the table as a tree, grown from the first one. From the first
// double on that double, the spinner, is its root.
//
// It is asked many times a move, by the table, the hints, the bots and the server: its questions allocate
// nothing, and their answers stay good whatever happens to the line.
class TableTrain {
public:
    static constexpr std::size_t mostOpenSides = 2 * Bone::setSize;

    using Values = FixedList<int, Bone::highestHalf + 1>;
    using Directions = FixedList<Direction, 4>;
    using Bones = FixedList<TableBoneDescription, mostOpenSides>;

    // A tile that the line can go on from, with what its open sides show.
    struct OpenBone {
        TableBoneDescription description;
        FixedList<int, 2> values;
    };
    // Where a tile could be laid, and what the open ends would then add up to.
    struct Position {
        TableBoneDescription description;
        int tableSum;
    };

    TableTrain() = default;

    // The game it is played by, asked anew each time: in All Fives the spinner opens to all four sides. All
    // Fives unless set.
    void SetRules(const DominoMatchType* newRules) { rules = newRules; }

    // In the order in which they were laid.
    const std::vector<TableBoneDescription>& Train() const { return train; }

    void Reset();
    // The placement is not checked.
    void AddBone(const TableBoneDescription& description);
    void Normalize();

    // The root, if it is a double.
    std::optional<TableBoneDescription> Spinner();
    bool HasSpinner() { return Spinner().has_value(); }
    bool IsSpinnerFound() const { return spinnerFound; }
    // Makes the first double the root. True if the spinner was found by this call.
    bool RestructureTrain();

    // --- The open ends

    Directions GetFreeDirections(const TableBoneDescription& description) const;
    bool IsSideOpen(int value, const TableBoneDescription& description) const;

    // What can be played on, each value once.
    Values GetAcceptableValues() const;
    // The same, and a line in the log: for the start of a turn.
    Values GetFreeValues() const;

    FixedList<OpenBone, Bone::setSize> GetBonesAndFreeValues() const;
    // The tiles with an open side; for a calculation, one for each end that counts in the sum.
    Bones GetFreeBonesDescriptions(bool forCalculation) const;

    // What the open ends add up to.
    int GetTableSum() const;
    bool IsTableSumRounded() const;

    // Shows the line as it would be with this placement.
    template<class Action>
    void SimulateBone(const TableBoneDescription& description, Action&& onSimulate) {
        AddBone(description);
        const TakeBack end{*this};
        onSimulate(*this);
    }
    FixedList<Position, mostOpenSides> GetBonePossiblePositions(const Bone& bone);

    // --- Whether the round is blocked

    // Every tile that could be played lies on the table already.
    bool IsLocked() const;
    // None of these tiles can be played.
    bool CheckForLock(std::span<const Bone> possibleBones) const;

    // Why this cannot be a line: for one that comes from a server. Empty if it can.
    std::string_view FindFault() const;

    // The other line has all of these tiles, laid the same way.
    bool Compare(const TableTrain& other) const;

    void Fields(FieldList& f);

private:
    struct TakeBack {
        TableTrain& line;
        ~TakeBack() {
            line.train.pop_back();
            line.openEnds.reset();
        }
    };
    // A side of the tile at this place in the line. One stands for both long sides of a double.
    struct End {
        std::size_t index;
        Direction side;
    };
    using Ends = FixedList<End, mostOpenSides>;

    const Ends& OpenEnds() const;
    int ValueOf(const End& end) const;
    int PointsOf(const End& end) const;
    std::size_t Find(const Bone& bone) const;
    void MakeRoot(std::size_t spinner);
    bool IsAllFive() const { return !rules || *rules == DominoMatchType::AllFive; }

    std::vector<TableBoneDescription> train;
    bool spinnerFound = false;
    const DominoMatchType* rules = nullptr;

    // Found when first asked for after a change.
    struct EndsByRules {
        bool isAllFive;
        Ends ends;
    };
    mutable std::optional<EndsByRules> openEnds;
};
