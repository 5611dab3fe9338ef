/*
 * Times the offers and keeps their state in the device's preferences, so that it outlives the
 * game. The constructor loads the ad slots, the first-launch mark and the date on which the free
 * chips open again. Later, callers mark slots as watched and start the pause, and IsTimerOff opens
 * the slots once that date has passed. The starter pack's end is held in memory alone.
 */
#include "game/data/PromotionData.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <functional>

using namespace std::chrono_literals;

namespace {

constexpr std::string_view openingKey = "RewardChipsDataTime";
constexpr std::string_view firstLaunchKey = "IsFirstLaunch";
constexpr std::string_view lastModeKey = "LastPlayedMode";
constexpr std::string_view centeredBlockKey = "MainMenuBlockCentered";

// The cast is needed because a float does not turn into whole seconds by itself; 600 gives ten
// minutes.
constexpr auto starterPackTime = std::chrono::seconds(static_cast<int>(PromotionData::TimerSeconds));

constexpr Clock::Ticks pauseOfFreeChips = 24h;

std::string SlotKey(std::size_t index) {
    return fmt::format("RewardedChipsResult_{}", index);
}

// A date is kept as its ticks since the year 1, with a mark that it is UTC.
constexpr std::int64_t utcMark = std::int64_t{1} << 62;
constexpr Clock::Utc firstDay = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
constexpr Clock::Utc lastDay = std::chrono::sys_days(std::chrono::year(10000) / 1 / 1);

// Joining the mark by OR keeps the count intact as long as that stays below 2 to the 62nd;
// ParseDate takes the mark off again.
std::string PrintDate(Clock::Utc date) {
    return std::to_string((date - firstDay).count() | utcMark);
}

std::optional<Clock::Utc> ParseDate(const std::string& text) {
    std::int64_t value = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data(), end, value).ptr != end) return std::nullopt;
    const Clock::Ticks ticks(value & ~utcMark);
    // Negative counts and dates from the year 10000 on are refused, so the sum below stays within
    // the years 1 to 9999.
    if (ticks.count() < 0 || ticks >= lastDay - firstDay) return std::nullopt;
    return firstDay + ticks;
}

}

PromotionData::PromotionData()
    : CurrentLaunch(Clock::UtcNow() + starterPackTime),
      firstLaunchDate("firstLaunchDate", SerializableDateTime(Clock::UtcNow())),
      lastPlayedMode(static_cast<DominoMatchType>(Preferences::Whole(lastModeKey))) {
    // A slot that was never stored reads as 1, so a new device starts with four ads to watch.
    for (std::size_t i = 0; i < rewardedChipsResult.size(); ++i) {
        rewardedChipsResult[i] = Preferences::Whole(SlotKey(i), 1) == 1;
    }
    SetFirstLaunch();
    LoadRewardedDateTime();
}

void PromotionData::SetFirstLaunch() {
    IsFirstLaunch = Preferences::Whole(firstLaunchKey, 1) == 1;
    IsStarterPackOfferStarted = false;
    // Written after the reading above, so that the next start finds 0.
    Preferences::SetWhole(firstLaunchKey, 0);
}

// Further calls change nothing, so showing the offer again does not prolong it.
void PromotionData::SetStarterPackTimer() {
    if (IsStarterPackOfferStarted) return;
    IsStarterPackOfferStarted = true;
    CurrentLaunch = Clock::UtcNow() + starterPackTime;
}

// Twenty hours after the first launch this gives 4 hours, after thirty it gives minus 6.
Clock::Ticks PromotionData::DiscountOfferTimer() const {
    return 24h - (Clock::UtcNow() - FirstLaunchDate());
}

void PromotionData::SetRewardedChipsResult(std::size_t index, bool watchable) {
    Log::Info("SetRewardedChipsResult {} {}", index, watchable);
    // Throws std::out_of_range for an index above 3, before anything is stored.
    rewardedChipsResult.at(index) = watchable;
    Preferences::SetWhole(SlotKey(index), watchable);
}

void PromotionData::LoadRewardedDateTime() {
    const std::string text = Preferences::Text(openingKey, PrintDate(Clock::UtcNow()));
    const std::optional<Clock::Utc> date = ParseDate(text);
    if (date) {
        Log::Info("LoadRewardedDateTime {}", SerializableDateTime(*date).ToString());
    } else {
        Log::Info("LoadRewardedDateTime error {}", text);
    }
    // A text that is no date gives the year 1, so the pause counts as long over and the ads can
    // open.
    rewardChipsDataTime = date.value_or(firstDay);
}

void PromotionData::SetRewardChipsDataTime() {
    rewardChipsDataTime = Clock::UtcNow() + pauseOfFreeChips;
    Preferences::SetText(openingKey, PrintDate(rewardChipsDataTime));
}

bool PromotionData::NeedShowTimer() const {
    return std::ranges::none_of(rewardedChipsResult, std::identity());
}

// If more than a day is left, the phone's clock was wrong, and the day begins now.
bool PromotionData::IsTimerOff() {
    // Must come before the next check: with 30 hours left, the pause is cut to 24, and the answer
    // is then false.
    if (GetRewardChipsTimeSpan() > pauseOfFreeChips) SetRewardChipsDataTime();
    if (GetRewardChipsTimeSpan() > Clock::Ticks::zero()) return false;
    // Goes through the setter so that the opened slots are stored too.
    for (std::size_t i = 0; i < rewardedChipsResult.size(); ++i) SetRewardedChipsResult(i, true);
    return true;
}

void PromotionData::SaveCenteredBlock(MainMenuBlockType mainMenuBlockType) {
    Log::Info("Save centered block {}", EnumNames<MainMenuBlockType>::Of(mainMenuBlockType));
    Preferences::SetWhole(centeredBlockKey, static_cast<int>(mainMenuBlockType));
}

int PromotionData::GetCenteredBlock() const {
    constexpr auto allFives = static_cast<int>(MainMenuBlockType::AllFives);
    // AllFives is 2 in the enumeration and gives place 1; None would give -1, which is raised to 0
    // below.
    const int place = static_cast<int>(Preferences::Whole(centeredBlockKey, allFives)) - 1;
    Log::Info("Load centered block {}", place);
    return std::max(place, 0);
}

void PromotionData::SaveLastPlayedMode(DominoMatchType dominoMatchType) {
    lastPlayedMode = dominoMatchType;
    Preferences::SetWhole(lastModeKey, static_cast<int>(dominoMatchType));
}
