#pragma once
#include <cstdint>

// Says yes to each n-th request. A frequency of 0 means never, and does not count.
class FrequencyCounter {
public:
    bool Request(int frequency) {
        if (frequency == 0) return false;
        const bool isDue = ++counter >= frequency;
        if (isDue) ResetCounter();
        return isDue;
    }
    void ResetCounter() { counter = 0; }

private:
    std::int64_t counter = 0;
};
