/*
 * Remembers on which days something was tried, and adds up two collected values, "main" and
 * "additional". The main one belongs to a type and starts anew when that changes. Both sums and
 * the type share one container, so Reset clears them together.
 */
#include "game/data/conditions/PW2118.h"

#include "engine/scene/Clock.h"
#include "game/basics/LogProvider.h"
#include "game/basics/SecretValues.h"

#include <date/date.h>

namespace {

constexpr std::string_view shownDays = "PW2118_StartAppShowCondition";
constexpr std::string_view collected = "PW2118_HasCollectedCondition";

// The day changes at midnight UTC, not at the player's own. Each day has its own key, so
// yesterday's entry does not count today.
std::string Today() {
    return date::format("%Y%m%d", date::floor<date::days>(Clock::UtcNow()));
}

const EngineLog& CollectedLog() {
    static const EngineLog& log = LogProvider::GetLogger(collected);
    return log;
}

}

bool PW2118_StartAppShowCondition::Condition() const {
    return !SecretValues(shownDays).Get<bool>(Today());
}
void PW2118_StartAppShowCondition::SetTodayTry() const {
    SecretValues(shownDays).Keep(Today(), true);
}

int PW2118_HasCollectedCondition::GetMainCollectionValue() const {
    return SecretValues(collected).Get<int>("main");
}
int PW2118_HasCollectedCondition::GetAdditionalCollectionValue() const {
    return SecretValues(collected).Get<int>("additional");
}

LiveOpsData::Type PW2118_HasCollectedCondition::GetType() const {
    return static_cast<LiveOpsData::Type>(
        SecretValues(collected).Get<int>("type", static_cast<int>(LiveOpsData::Type::None)));
}

void PW2118_HasCollectedCondition::CollectMain(int value, LiveOpsData::Type type) const {
    // With 30 collected for one type, 5 of another give 5, not 35. The additional value is left
    // alone.
    if (type != GetType()) {
        SecretValues stored(collected);
        stored.Set("type", static_cast<int>(type));
        stored.Keep("main", 0);
    }
    // Collect opens the container anew, so the 0 has to be kept before this call.
    Collect("main", value);
}

void PW2118_HasCollectedCondition::Collect(std::string_view key, int value) {
    SecretValues stored(collected);
    const int sum = stored.Get<int>(key) + value;
    stored.Keep(key, sum);
    CollectedLog().Debug("collect {} +{} = {}", key, value, sum);
}

void PW2118_HasCollectedCondition::Reset() const {
    // The type goes too, so GetType gives None until CollectMain sets another.
    Secrets::Remove(collected);
    CollectedLog().Debug("Reset");
}
