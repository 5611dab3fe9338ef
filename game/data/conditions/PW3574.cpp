/*
 * Decides who gets the pause between two ads and whether it has run out. StartTimer stores the UTC
 * moment as a count of ticks, from which the second condition measures at each call.
 */
#include "game/data/conditions/PW3574.h"

#include "engine/scene/Clock.h"
#include "game/basics/LogProvider.h"
#include "game/basics/SecretValues.h"

using namespace std::chrono_literals;

namespace {

constexpr std::string_view container = "PW3574_InterstitialIntervalCondition";

}

bool PW3574_AbTestCondition::Condition() const {
    static const EngineLog& log = LogProvider::GetLogger("PW3574_AbTestCondition");
    const bool abtest = remoteConfig.InterstitialIntervalFlow == "b";
    const bool newUser = user.IsRegisteredSince(59);
    log.Info("abtest={}, newUser={}", abtest ? "True" : "False", newUser ? "True" : "False");
    return abtest && newUser;
}

bool PW3574_InterstitialIntervalCondition::Condition() const {
    static const EngineLog& log = LogProvider::GetLogger(container);
    const Clock::Utc now = Clock::UtcNow();
    // With nothing stored, the start lies an hour ahead, so the difference is -3600 and the pause
    // counts as over.
    const Clock::Ticks start(
        SecretValues(container).Get("StartTimer", (now + 1h).time_since_epoch().count()));
    const double difference = std::chrono::duration<double>(now.time_since_epoch() - start).count();
    // With a value of 60, 59 seconds give false and 60 give true.
    const bool condition = difference >= remoteConfig.InterstitialIntervalValue || difference <= 0;
    log.Info("condition={}, difference={}", condition ? "True" : "False", difference);
    return condition;
}

void PW3574_InterstitialIntervalCondition::StartTimer() const {
    SecretValues(container).Keep("StartTimer", Clock::UtcNow().time_since_epoch().count());
}
