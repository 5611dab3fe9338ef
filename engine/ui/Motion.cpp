/*
 * Moves a number towards its goal by the real time that has passed, and stops exactly on it.
 */
#include "engine/ui/Motion.h"

#include "engine/scene/Clock.h"

#include <algorithm>

bool Motion::Approach(float& number, float goal, float seconds) {
    if (number == goal) return false;
    // With 0.4 seconds, a frame of 0.02 moves it by 0.05; with none, by a whole 1.
    const float step = seconds > 0 ? Clock::RealDelta() / seconds : 1;
    number = number < goal ? std::min(number + step, goal) : std::max(number - step, goal);
    return true;
}
