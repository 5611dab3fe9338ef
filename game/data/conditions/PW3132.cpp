#include "game/data/conditions/PW3132.h"

#include "game/data/LogProvider.h"
#include "game/data/SecretValues.h"
#include "game/data/SerializableDateTime.h"

using std::chrono::days;
using std::chrono::floor;

namespace {

constexpr std::string_view container = "PW3132_OneTimePerDayCondition";

}

bool PW3132_OneTimePerDayCondition::Condition() const {
    static const EngineLog& log = LogProvider::GetLogger(container);
    const SecretValues stored(container);
    if (!stored.Has("last")) return true;
    const auto last = stored.Get<SerializableDateTime>("last");
    const bool condition = floor<days>(Clock::LocalNow()) > floor<days>(last.Value());
    log.Debug("{}", last.ToString());
    log.Debug("{}", condition);
    return condition;
}

void PW3132_OneTimePerDayCondition::SetLastDay() const {
    SecretValues(container).Keep("last", SerializableDateTime(Clock::LocalNow()));
}
