/*
 * Compares today with the stored day, both in local time; until SetLastDay is called, the epoch
 * stands in and the condition holds.
 */
#include "game/data/conditions/PW3132.h"

#include "game/basics/LogProvider.h"
#include "game/basics/SecretValues.h"
#include "game/basics/SerializableDateTime.h"

using std::chrono::days;
using std::chrono::floor;

namespace {

constexpr std::string_view container = "PW3132_OneTimePerDayCondition";

}

bool PW3132_OneTimePerDayCondition::Condition() const {
    static const EngineLog& log = LogProvider::GetLogger(container);
    const SerializableDateTime never(Clock::Local{});
    const SerializableDateTime last = SecretValues(container).Get("last", never);
    // Whole days count, not 24 hours: 23:59 and then 00:01 is enough, while a clock set back a day
    // gives false.
    const bool condition = floor<days>(Clock::LocalNow()) > floor<days>(last.Value());
    log.Debug("{}", last.ToString());
    log.Debug("{}", condition ? "True" : "False");
    return condition;
}

void PW3132_OneTimePerDayCondition::SetLastDay() const {
    SecretValues(container).Keep("last", SerializableDateTime(Clock::LocalNow()));
}
