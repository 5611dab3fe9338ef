#include "server/TableRules.h"

#include "game/table/Opening.h"

#include <algorithm>

namespace {

// The first double of a match has to be the highest one.
bool HasToOpenWith(const MatchData& match, const SimplePlayerInfo& player) {
    return match.isNew && player.GetMaxDouble().IsValid();
}

}

int TableRules::OpeningSeat(const MatchData& match) {
    const auto& players = match.players;
    const auto lastWinner = std::ranges::find(players, match.roundWinnerId, &SimplePlayerInfo::Id);
    if (!match.isNew && lastWinner != players.end()) return lastWinner->index;
    return Opening::Find(players).seat;
}

Bone TableRules::OpeningBone(MatchData& match) {
    const SimplePlayerInfo& player = match.CurrentPlayerInfo();
    return HasToOpenWith(match, player) ? player.GetMaxDouble() : player.GetMaxBone();
}

bool TableRules::CanPlay(MatchData& match) {
    const TableTrain::Values open = match.table.GetAcceptableValues();
    const auto fits = [&](const Bone& bone) { return open.Has(bone.Top()) || open.Has(bone.Bottom()); };
    return match.table.Train().empty() || std::ranges::any_of(match.CurrentPlayerInfo().bones, fits);
}

std::string_view TableRules::FindFault(MatchData& match, const TableBoneDescription& move) {
    const SimplePlayerInfo& player = match.CurrentPlayerInfo();
    if (std::ranges::find(player.bones, move.bone) == player.bones.end())
        return "the tile is not in the hand";

    const auto& line = match.table.Train();
    if (line.empty()) {
        if (move.HasParent()) return "there is nothing to lay the tile at";
        const bool isFree = !HasToOpenWith(match, player) || move.bone == player.GetMaxDouble();
        return isFree ? "" : "the highest double opens";
    }
    const auto parent = std::ranges::find(line, move.parent, &TableBoneDescription::bone);
    if (!move.HasParent() || parent == line.end()) return "there is nothing to lay the tile at";
    if (!match.table.GetFreeDirections(*parent).Has(move.parentDirection)) return "that side is taken";
    const auto place =
        TableBoneDescription::GenerateTableBoneDescription(move.bone, move.parent, move.parentDirection);
    return place ? "" : "the tile does not fit there";
}
