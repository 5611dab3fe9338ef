/*
 * Finds the text for a system in a list of pairs. Names must match exactly, case included; the
 * first match wins, and an unlisted system gives nullopt, which a caller can tell from an empty
 * text.
 */
#include "game/shelf/ui/texts/PlatformStringConfig.h"

#include <algorithm>

void PlatformStringConfig::PlatformString::Fields(FieldList& f) {
    f("platform", platform);
    f("value", value);
}

void PlatformStringConfig::Fields(FieldList& f) {
    f("platformStrings", platformStrings);
}

std::optional<std::string> PlatformStringConfig::GetValue(std::string_view platform) const {
    const auto found = std::ranges::find(platformStrings, platform, &PlatformString::platform);
    return found == platformStrings.end() ? std::nullopt : std::optional(found->value);
}
