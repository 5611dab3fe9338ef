#pragma once
#include <cstdint>
#include <utility>

// Chance. Seeded from the system at the start; a test seeds it by hand and gets the same run each time.
class Random {
public:
    static void Seed(std::uint64_t seed);

    // A whole number from low up to, but without, high. Low if there is none between.
    static int Range(int low, int high);
    // A fraction from low to high, both included.
    static float Range(float low, float high);
    // A fraction from 0 to 1, both included.
    static float Fraction() { return Range(0.0f, 1.0f); }

    template<class List>
    static void Shuffle(List& list) {
        for (int left = static_cast<int>(list.size()); left > 1; --left) {
            std::swap(list[left - 1], list[Range(0, left)]);
        }
    }
};
