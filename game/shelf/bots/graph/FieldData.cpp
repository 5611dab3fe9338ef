/*
 * Boils the table down to a short list of open ends and works out from it the line after a further
 * tile, and its points. GetTableTrain or GetFirstMove gives the starting state, and
 * GetNewFieldData makes each next one from the one before. The spinner is known by its place in
 * the list, so the order of the ends has to be kept.
 */
#include "game/shelf/bots/graph/FieldData.h"

#include "game/table/MatchData.h"

#include <algorithm>

namespace {

constexpr std::ptrdiff_t sidesOfSpinner = 4;

void AddRoot(FieldData& field, const Bone& root, const std::vector<TableBoneDescription>& train) {
    const auto hangsOnRoot = [&](const TableBoneDescription& other) {
        return other.parent.IsBone(root.Top(), root.Bottom());
    };
    if (root.IsDouble()) {
        const bool isOpen = std::ranges::count_if(train, hangsOnRoot) < sidesOfSpinner;
        // The closed mark matches no place in the list, yet it isn't noSpinner either, so no later
        // double becomes a second spinner.
        field.SpinnerIndex = isOpen ? 0 : FieldData::closedSpinner;
        if (isOpen) field.Dominoes.Add({root.Top(), true});
        return;
    }
    const auto isTaken = [&](int value) {
        return std::ranges::any_of(train, [&](const TableBoneDescription& other) {
            // Of 6-3 with 6-2 hung on it, 6 is taken and 3 stays open.
            return hangsOnRoot(other) && other.bone.Has(value);
        });
    };
    for (const int value : {root.Top(), root.Bottom()}) {
        if (!isTaken(value)) field.Dominoes.Add({value, false});
    }
}

}

FieldData FieldData::GetTableTrain(const MatchData& match) {
    FieldData field;
    for (std::size_t seat = 0; seat < match.players.size(); ++seat) {
        field.Score.at(seat) = match.players[seat].statisticsPoints;
    }
    const std::vector<TableBoneDescription>& train = match.table.Train();
    const auto root = std::ranges::find_if_not(train, &TableBoneDescription::HasParent);
    if (root == train.end()) return field;

    AddRoot(field, root->bone, train);
    for (const TableBoneDescription& tile : train) {
        const bool isClosed = std::ranges::any_of(train, [&](const TableBoneDescription& other) {
            return other.parent.IsBone(tile.bone.Top(), tile.bone.Bottom());
        });
        if (tile.HasParent() && !isClosed) {
            field.Dominoes.Add({tile.GetNeededBonePoints(), tile.bone.IsDouble()});
        }
    }
    return field;
}

FieldData FieldData::GetFirstMove(const Bone& bone) {
    FieldData field;
    field.Dominoes.Add({bone.Top(), bone.IsDouble()});
    if (bone.IsDouble()) {
        field.SpinnerIndex = 0;
    } else {
        field.Dominoes.Add({bone.Bottom(), false});
    }
    return field;
}

FieldData FieldData::GetNewFieldData(const Bone& bone, std::size_t end) const {
    const FieldDomino covered = Dominoes[end];
    const int farHalf = covered.Value == bone.Top() ? bone.Bottom() : bone.Top();
    const bool isOnSpinner = covered.IsDouble && static_cast<int>(end) == SpinnerIndex;
    // While the spinner is open the list holds it and an end for each side taken. At four entries
    // three sides are taken, so this tile takes the last one and replaces the spinner.
    const bool staysOpen = isOnSpinner && Dominoes.size() < sidesOfSpinner;

    FieldData next;
    next.Score = Score;
    next.SpinnerIndex = SpinnerIndex;
    if (isOnSpinner && !staysOpen) next.SpinnerIndex = closedSpinner;
    if (bone.IsDouble() && SpinnerIndex == noSpinner) next.SpinnerIndex = static_cast<int>(end);
    // The far half takes the place of the covered end, or goes right behind a spinner that stays,
    // so the spinner's index still holds.
    for (std::size_t i = 0; i < Dominoes.size(); ++i) {
        if (i != end || staysOpen) next.Dominoes.Add(Dominoes[i]);
        if (i == end) next.Dominoes.Add({farHalf, bone.IsDouble()});
    }
    return next;
}

int FieldData::GetPoints() const {
    int sum = 0;
    for (std::size_t i = 0; i < Dominoes.size(); ++i) {
        // From three entries on, two sides of the spinner are taken and it no longer counts: 5-5
        // with 6 and 4 makes 10, but 5-5 with only a 5 makes 10 + 5 = 15.
        const bool isSpinnerPassed = static_cast<int>(i) == SpinnerIndex && Dominoes.size() >= 3;
        if (!Dominoes[i].IsDouble) {
            sum += Dominoes[i].Value;
        } else if (!isSpinnerPassed) {
            sum += 2 * Dominoes[i].Value;
        }
    }
    return sum % 5 == 0 ? sum : 0;
}
