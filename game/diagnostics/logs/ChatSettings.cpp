/*
 * Reads the settings from the environment, and blanks out secrets in texts that are about to be
 * logged.
 */
#include "game/diagnostics/logs/ChatSettings.h"

#include "game/basics/StringExtensions.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace {

// An unset variable gives an empty string, since a std::string must not be made from null. Callers
// test for empty.
std::string Variable(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

}

ChatSettings ChatSettings::Read() {
    return {Variable("PIPWRIGHT_CHAT_TOKEN"), Variable("PIPWRIGHT_CHAT_CHANNEL"),
            Variable("PIPWRIGHT_CHAT_ADDRESS"), Variable("PIPWRIGHT_CHAT_WEBHOOK")};
}

std::string ChatSettings::Hide(std::string text, std::string_view secret) {
    if (!secret.empty()) StringExtensions::ReplaceAll(text, secret, "***");
    return text;
}

std::string ChatSettings::HideAddress(std::string text, std::string_view address) {
    text = Hide(std::move(text), address);
    const std::size_t scheme = address.find("://");
    if (scheme == address.npos) return text;
    const std::string_view place = address.substr(scheme + 3);
    const std::size_t way = std::min(place.find('/'), place.size());
    // A path of a mere "/" is left alone, or every slash in the text would become "***".
    if (way + 1 < place.size()) text = Hide(std::move(text), place.substr(way));
    return Hide(std::move(text), place.substr(0, place.find_first_of(":/")));
}
