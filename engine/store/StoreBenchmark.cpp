#include "engine/store/StoreBenchmark.h"

#include "engine/scene/Clock.h"
#include "engine/store/Preferences.h"

#include <algorithm>
#include <fmt/format.h>
#include <vector>

std::string MeasureStore() {
    constexpr std::size_t writes = 5000;
    constexpr const char* key = "benchmark";

    std::vector<double> microseconds;
    for (std::size_t i = 0; i < writes; ++i) {
        const Clock::Utc start = Clock::UtcNow();
        Preferences::SetWhole(key, static_cast<std::int64_t>(i));
        const std::chrono::duration<double, std::micro> taken = Clock::UtcNow() - start;
        microseconds.push_back(taken.count());
    }
    Preferences::Remove(key);

    std::sort(microseconds.begin(), microseconds.end());
    return fmt::format("A preference is kept in {:.0f} microseconds, 99 of 100 in at most {:.0f}.",
                       microseconds[writes / 2], microseconds[writes * 99 / 100]);
}
