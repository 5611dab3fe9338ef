#pragma once

// The chips that a new level gives.
constexpr int ChipsForLevel(int level) {
    return 250 * (level + 1);
}
