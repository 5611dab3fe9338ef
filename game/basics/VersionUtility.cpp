/*
 * Splits versions at their dots and compares the numbers in order, so 1.10 is later than 1.9, and
 * 1.60.0 later than 1.60.
 */
#include "game/basics/VersionUtility.h"

#include "engine/App.h"

#include <charconv>

std::vector<int> VersionUtility::GetVersion(std::string_view version) {
    std::vector<int> numbers;
    while (!version.empty()) {
        const std::string_view part = version.substr(0, version.find('.'));
        version.remove_prefix(std::min(part.size() + 1, version.size()));
        if (part.empty()) continue;
        int number = -1;
        const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
        // The number has to fill the whole part: "2b" gives -1, and so does one too large for an
        // int.
        numbers.push_back(end == part.data() + part.size() ? number : -1);
    }
    return numbers;
}

bool VersionUtility::IsMoreOrEqual(std::string_view version) {
    return GetVersion(App::Version()) >= GetVersion(version);
}
