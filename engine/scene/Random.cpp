/*
 * Draws every number here from one shared generator, which Seed restarts.
 */
#include "engine/scene/Random.h"

#include <random>

namespace {

std::mt19937_64& Source() {
    static std::mt19937_64 source(std::random_device{}());
    return source;
}

// Ours, since the library's distributions differ between phones.
std::uint64_t Below(std::uint64_t limit) {
    // The largest multiple of limit in reach. Numbers from there on are drawn again, or low
    // remainders would come up more often: with a maximum of 15 and a limit of 6, 12 to 15 are
    // refused.
    const std::uint64_t even = std::mt19937_64::max() - std::mt19937_64::max() % limit;
    std::uint64_t number;
    do {
        number = Source()();
    } while (number >= even);
    return number % limit;
}

}

void Random::Seed(std::uint64_t seed) {
    Source().seed(seed);
}

int Random::Range(int low, int high) {
    if (high <= low) return low;
    return static_cast<int>(low + static_cast<std::int64_t>(Below(
                                      static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low))));
}

float Random::Range(float low, float high) {
    constexpr std::uint64_t steps = 1 << 24;
    return low + (high - low) * (static_cast<float>(Below(steps + 1)) / steps);
}
