#include "game/data/conditions/DuringFirstDaysAfterRegistration.h"

#include "game/data/player/UserData.h"

bool RegisteredDaysAgoCondition::Condition() const {
    const Clock::Utc registered = user.RegistrationDate(); // first: the clock tells each time only once
    const Clock::Ticks passed = Clock::UtcNow() - registered;
    const auto days = std::chrono::floor<std::chrono::days>(passed).count();
    return days >= first && days <= last;
}
