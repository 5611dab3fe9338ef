/*
 * Cuts the version at its points and compares the second part as a whole number.
 */
#include "game/data/conditions/RegistrationVersion.h"

#include "game/data/UserData.h"

#include <charconv>

namespace {

// The part up to the next point, which is taken away with it.
std::string_view TakePart(std::string_view& version) {
    // For an empty text or one of points alone the search gives npos, which remove_prefix must not
    // get.
    version.remove_prefix(std::min(version.find_first_not_of('.'), version.size()));
    const std::string_view part = version.substr(0, version.find('.'));
    version.remove_prefix(part.size());
    return part;
}

}

bool IsRegisteredSince(const UserData& user, int minorVersion) {
    std::string_view version = user.version;
    TakePart(version);
    const std::string_view minor = TakePart(version);
    int number = 0;
    const auto [end, error] = std::from_chars(minor.data(), minor.data() + minor.size(), number);
    // In 1.59.2 the second part is 59; a missing one, or 59b, gives false.
    return error == std::errc() && end == minor.data() + minor.size() && number >= minorVersion;
}
