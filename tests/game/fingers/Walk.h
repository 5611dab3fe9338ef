#pragma once
#include "tests/game/fingers/Evening.h"
#include "tests/game/fingers/Journey.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Two friends go on a journey, and at one moment something befalls one of them. It is over once both are well
// for a while after it.
class Walk {
public:
    struct Mishap {
        std::string_view name;
        Deed deed;
    };
    static const std::vector<Mishap>& Mishaps();

    // Without a mishap they walk for so long.
    Walk(const Journey& journey, double moment, std::string_view mishap);

    std::optional<Deed> Next(const Evening& evening);

private:
    bool IsOver(const Evening& evening) const;

    const Journey& journey;
    const double moment;
    const Mishap* mishap = nullptr;
    double end = 0; // of the mishap
    bool hasRested = false;
    int next = 0; // who presses next
};
