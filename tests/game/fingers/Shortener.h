#pragma once
#include "tests/game/fingers/Trial.h"

#include <chrono>
#include <optional>
#include <string>
#include <vector>

// Finds the fewest deeds that still lead to a fault: it leaves out some, and plays the others from the start.
class Shortener {
public:
    using Deeds = std::vector<Deed>;

    Shortener(unsigned seed, std::string fault, std::chrono::seconds patience)
        : seed(seed),
          fault(std::move(fault)),
          end(Clock::now() + patience) {}

    // Nothing if the fault does not come again.
    std::optional<Deeds> Shorten(Deeds deeds);

private:
    using Clock = std::chrono::steady_clock;

    // The first of these lists that leads to it.
    std::optional<Deeds> FindGuilty(const std::vector<Deeds>& lists) const;
    Deeds LeaveOut(Deeds deeds) const;
    bool IsLate() const { return Clock::now() > end; }

    const unsigned seed;
    const std::string fault;
    const Clock::time_point end;
};
