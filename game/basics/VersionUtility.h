#pragma once
#include <string_view>
#include <vector>

// Versions of the game, as in "1.60.2".
class VersionUtility {
public:
    // Its numbers, to be compared in their order. -1 for a part that is none.
    static std::vector<int> GetVersion(std::string_view version);
    // Whether this is that version or a later one.
    static bool IsMoreOrEqual(std::string_view version);
};
