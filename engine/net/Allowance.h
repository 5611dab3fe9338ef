#pragma once
#include "engine/scene/Clock.h"

#include <algorithm>

// How often somebody may do a thing: so many times at once, and in the long run so many times a second.
class Allowance {
public:
    Allowance(double atOnce, double aSecond) : atOnce(atOnce), aSecond(aSecond), left(atOnce) {}

    // Seconds until he may do it again. Whoever does it too early waits all the longer for the next time.
    double Wait() const { return std::max(0.0, (1 - Left()) / aSecond); }
    void Take() {
        left = Left() - 1;
        last = Clock::RealTime();
    }
    // As if he had never done it.
    bool IsWhole() const { return Left() == atOnce; }

private:
    double Left() const { return std::min(atOnce, left + (Clock::RealTime() - last) * aSecond); }

    double atOnce;
    double aSecond;
    double left;
    double last = Clock::RealTime();
};
