/*
 * Translates a chat pack's server id into the id used in text keys, by its position in two
 * parallel lists. The rest binds the fields of both types to their names.
 */
#include "game/ui/texts/LocalizationResourcesLinks.h"

#include <algorithm>

std::optional<std::string> ChatPackLocalizationConfig::TryGetLocalizationId(std::string_view serverId) const {
    const auto index = static_cast<std::size_t>(std::ranges::find(serverIds, serverId) - serverIds.begin());
    // An unknown id has the index serverIds.size() and fails here as well. With 3 server ids and 2
    // localization ids, index 2 gives nothing.
    if (index >= std::min(serverIds.size(), localizationIds.size())) return std::nullopt;
    return localizationIds[index];
}

void ChatPackLocalizationConfig::Fields(FieldList& f) {
    f("serverIds", serverIds);
    f("localizationIds", localizationIds);
}

void LocalizationResourcesLinks::Fields(FieldList& f) {
    f("En", En);
    f("Pt", Pt);
    f("Es", Es);
    f("EsMx", EsMx);
    f("chatPackLocalizationConfig", chatPackLocalizationConfig);
}
