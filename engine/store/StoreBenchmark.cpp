/*
 * Times 5000 changes of one preference, one after the other, and gives the median, which a few
 * slow writes hardly move.
 */
#include "engine/store/StoreBenchmark.h"

#include "engine/scene/Clock.h"
#include "engine/store/Preferences.h"

#include <algorithm>
#include <vector>

double MicrosecondsToKeepValue() {
    constexpr std::size_t writes = 5000;
    constexpr const char* key = "benchmark";

    std::vector<double> microseconds;
    for (std::size_t i = 0; i < writes; ++i) {
        const Clock::Utc start = Clock::UtcNow();
        Preferences::SetWhole(key, static_cast<std::int64_t>(i));
        const std::chrono::duration<double, std::micro> taken = Clock::UtcNow() - start;
        microseconds.push_back(taken.count());
    }
    // The key lies among the real preferences, so it must not stay behind.
    Preferences::Remove(key);

    // Puts the value of rank 2500 in its place without sorting the rest.
    std::ranges::nth_element(microseconds, microseconds.begin() + writes / 2);
    return microseconds[writes / 2];
}
