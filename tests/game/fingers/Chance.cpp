/*
 * Draws libsodium's random bytes and the engine's Random from one seed, so that a run can be
 * repeated.
 */
#include "tests/game/fingers/Chance.h"

#include "engine/scene/Random.h"

#include <algorithm>
#include <random>
#include <sodium.h>

namespace {

std::mt19937 source;

const char* Name() {
    return "seeded";
}
std::uint32_t Next() {
    return source();
}
void Fill(void* bytes, std::size_t count) {
    std::ranges::generate_n(static_cast<unsigned char*>(bytes), static_cast<std::ptrdiff_t>(count),
                            [] { return static_cast<unsigned char>(source()); });
}
randombytes_implementation seeded{&Name, &Next, nullptr, nullptr, &Fill, nullptr};

}

void Chance::Seed(unsigned seed) {
    source.seed(seed);
    // From here on libsodium asks Next and Fill, so whatever was drawn earlier does not follow the
    // seed.
    randombytes_set_implementation(&seeded);
    Random::Seed(seed);
}
