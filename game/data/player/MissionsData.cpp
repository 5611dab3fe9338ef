/*
 * Holds the day's missions and remembers, in a store of its own, which gains and reached goals are
 * still to be shown and which missions were claimed. SetValues compares each new list with the one
 * before and leaves notes under keys made of a prefix, the mission type and the day; the
 * HaveToShow methods look these up, and ClaimTheMission replaces them with a claimed note.
 */
#include "game/data/player/MissionsData.h"

#include "engine/scene/Clock.h"
#include "engine/scene/EnumNames.h"

#include <algorithm>
#include <array>
#include <date/date.h>
#include <fmt/format.h>
#include <functional>
#include <utility>

namespace {

constexpr std::string_view progressPrefix = "Progress"; // what was gained, until it is shown
constexpr std::string_view claimPrefix = "Claim";       // the goal was reached, until it is shown
constexpr std::string_view claimedPrefix = "Claimed";
constexpr std::string_view dayKey = "day";

std::string Today() {
    // The day is that of UTC, so it changes at the same moment for all players.
    return date::format("%F", std::chrono::floor<std::chrono::days>(Clock::UtcNow()));
}

}

void MissionsData::SetValues(std::vector<Mission> value) {
    const std::vector<Mission> old = std::exchange(missions, std::move(value));
    // An empty list also wipes the notes; the loop below then has nothing to do, but listeners are
    // still told.
    if (missions.empty()) Reset();
    // Missions are paired by position, so the order must stay the same between calls. The first
    // list has no predecessor and leaves no notes.
    for (std::size_t i = 0; i < std::min(old.size(), missions.size()); ++i) {
        const Mission& mission = missions[i];
        // Progress going from 2 to 5 is a gain of 3; a fall, as when counting starts again, is
        // ignored.
        const int gain = mission.progress - old[i].progress;
        if (gain > 0) SetupProgressShowing(mission.type, gain);
        if (mission.progress >= mission.goal) SetupClaimShowing(mission.type);
    }
    OnUpdated.Raise();
}

std::string MissionsData::GenerateKey(std::string_view prefix, MissionType type) {
    return fmt::format("{}-{}-{}", prefix, EnumNames<MissionType>::Of(type), Today());
}

void MissionsData::SetupProgressShowing(MissionType type, int progressAmount) {
    KeepFirst(GenerateKey(progressPrefix, type), progressAmount);
}

void MissionsData::SetupClaimShowing(MissionType type) {
    KeepFirst(GenerateKey(claimPrefix, type), true);
}

template<class T>
void MissionsData::KeepFirst(const std::string& key, const T& value) {
    // A later gain on the same day does not replace the first: after 3, a gain of 2 leaves 3.
    if (!stored.Has(key)) Keep(key, value);
}

// What was kept on other days is never asked for again.
template<class T>
void MissionsData::Keep(const std::string& key, const T& value) {
    const std::string today = Today();
    // Compared before the day is overwritten, and wiped before the new note is written, or that
    // note would be lost too.
    if (stored.Get<std::string>(dayKey) != today) stored.RemoveAll();
    stored.Set(dayKey, today);
    stored.Keep(key, value);
}

bool MissionsData::HaveToShowProgress() const {
    // A new mission type has to be added here, or its progress is not noticed.
    constexpr std::array types = {MissionType::PlayRound, MissionType::WinMatch, MissionType::EarnChips};
    return std::ranges::any_of(types, [this](MissionType type) { return HaveToShowProgress(type) > 0; });
}

int MissionsData::HaveToShowProgress(MissionType type) const {
    return stored.Get<int>(GenerateKey(progressPrefix, type));
}

bool MissionsData::HaveToShowClaim(MissionType type) const {
    return stored.Get<bool>(GenerateKey(claimPrefix, type));
}

void MissionsData::ClaimTheMission(MissionType type) {
    stored.Remove(GenerateKey(progressPrefix, type));
    stored.Remove(GenerateKey(claimPrefix, type));
    // IsMissionClaimed asks only whether this key exists, so the date stored as its value is not
    // read there.
    Keep(GenerateKey(claimedPrefix, type), Today());
}

bool MissionsData::IsMissionClaimed(MissionType type) const {
    return stored.Has(GenerateKey(claimedPrefix, type));
}

bool MissionsData::IsAllCompleted() const {
    return !std::ranges::all_of(missions, &Mission::isClaimed);
}

void MissionsData::Reset() {
    missions.clear();
    stored.RemoveAll();
    stored.Save();
}

std::string MissionsData::ToString() const {
    std::string text = "MissionsData :";
    for (const Mission& mission : missions) text += "\n" + mission.ToString();
    return text;
}
