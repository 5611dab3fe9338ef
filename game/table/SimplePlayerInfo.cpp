/*
 * Keeps one player's score and hand. Score adds to the match and the round alike; BeginRound takes
 * away the round's points and the tiles, and in a new match the other points too. Questions about
 * the hand go through its tiles anew at each call, so nothing has to be kept in step when a tile
 * comes or goes.
 */
#include "game/table/SimplePlayerInfo.h"

#include "engine/text/Log.h"

#include <algorithm>

void SimplePlayerInfo::Init(std::string_view id, std::string_view newFirstName,
                            std::string_view newLastName) {
    Id = id;
    SetFirstName(newFirstName);
    lastName = newLastName;
}

void SimplePlayerInfo::SetFirstName(std::string_view name) {
    Log::Info("## player first name - {} -> {}", firstName, name);
    firstName = name;
}

void SimplePlayerInfo::SetDominoChips(std::uint64_t chips) {
    // The names go into the log, so for a new player Init comes before this.
    Log::Info("Set domino chips for Player {} {}: {}", firstName, lastName, chips);
    dominoChips = chips;
}

void SimplePlayerInfo::Score(int points) {
    statisticsPoints += points;
    roundPoints += points;
}

void SimplePlayerInfo::BeginRound(bool isNewMatch) {
    Clear();
    roundPoints = 0;
    if (isNewMatch) statisticsPoints = 0;
}

void SimplePlayerInfo::AddBone(const Bone& bone) {
    if (std::find(bones.begin(), bones.end(), bone) == bones.end()) bones.push_back(bone);
}

void SimplePlayerInfo::RemoveBone(const Bone& bone) {
    const auto last = std::find(bones.rbegin(), bones.rend(), bone);
    // base() of a reverse iterator points one past its tile, hence the step on before erasing.
    if (last != bones.rend()) bones.erase(std::next(last).base());
}

Bone SimplePlayerInfo::GetMaxDouble() const {
    Bone highest;
    for (const Bone& bone : bones) {
        if (bone.IsDouble() && bone.GetSumValue() > highest.GetSumValue()) highest = bone;
    }
    return highest;
}

Bone SimplePlayerInfo::GetMaxBone() const {
    Bone highest;
    for (const Bone& bone : bones) {
        // Of equal sums the later one wins: with 6-2 and then 5-3 it is 5-3.
        if (bone.GetSumValue() >= highest.GetSumValue()) highest = bone;
    }
    return highest;
}

int SimplePlayerInfo::GetBoneValuesSum() const {
    int sum = 0;
    for (const Bone& bone : bones) sum += bone.GetSumValue();
    return sum;
}

int SimplePlayerInfo::GetMaxBoneSide() const {
    // An empty hand gives 0, as does one with nothing but the double blank.
    int highest = 0;
    for (const Bone& bone : bones) highest = std::max(highest, bone.GetMaxValue());
    return highest;
}

int SimplePlayerInfo::GetBoneVarietyNumber(const Bone& bone) const {
    // With 6-4, 6-1, 6-2 and 4-3 in hand, 6-4 has two others with a 6 and one with a 4, which
    // makes 1.
    const auto others = [&](int value) {
        return std::count_if(bones.begin(), bones.end(),
                             [&](const Bone& other) { return other != bone && other.Has(value); });
    };
    return static_cast<int>(std::min(others(bone.Top()), others(bone.Bottom())));
}

bool SimplePlayerInfo::Compare(const SimplePlayerInfo& other) const {
    // One way only: tiles that the other holds beyond these make no difference.
    const bool hasAll = std::all_of(bones.begin(), bones.end(), [&](const Bone& bone) {
        return std::find(other.bones.begin(), other.bones.end(), bone) != other.bones.end();
    });
    return hasAll && Id == other.Id && firstName == other.firstName && index == other.index &&
           lastName == other.lastName && statisticsPoints == other.statisticsPoints && level == other.level &&
           dominoChips == other.dominoChips;
}

void SimplePlayerInfo::Fields(FieldList& f) {
    f("Id", Id);
    f("avatarId", avatarId);
    f("avatarUrl", avatarUrl);
    f("bones", bones);
    f("firstName", firstName);
    f("index", index);
    f("isRobot", isRobot);
    f("lastName", lastName);
    f("statisticsPoints", statisticsPoints);
    f("roundPoints", roundPoints);
    f("level", level);
    f("dominoChips", dominoChips);
    f("isDisconnected", isDisconnected);
    f("winRate", winRate);
    f("vip", vip);
}
