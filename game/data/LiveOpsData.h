#pragma once
#include "engine/scene/Clock.h"
#include "game/data/IData.h"

#include <cstdint>
#include <string>

// The hours of the day in which something gives more than usual.
class LiveOpsData : public IData {
public:
    enum class Type : std::uint8_t { XP, NewLevel, Ad, MiniGame, MatchWin, None = 100 };

    Type type = Type::None;
    // Since midnight, UTC.
    Clock::Ticks startAt = Clock::Ticks::max();
    Clock::Ticks endAt = Clock::Ticks::max();

    Type Bonus() const { return type; }
    // Until it ends; negative once it has ended today.
    Clock::Ticks Timer() const;

    void SetValues(Clock::Ticks newStartAt, Clock::Ticks newEndAt, Type newType);
    void Reset() override;
    std::string ToString() const;
};
