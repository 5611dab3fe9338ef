#include "game/data/conditions/DuringFirstDaysAfterRegistration.h"

#include "game/data/UserData.h"

bool RegisteredDaysAgoCondition::Condition() const {
    const Clock::Ticks passed = Clock::UtcNow() - user.RegistrationDate();
    const auto days = std::chrono::floor<std::chrono::days>(passed).count();
    return days >= first && days <= last;
}
