/*
 * Checks user names and builds the query of the sign-in address from the fields that are filled.
 */
#include "game/data/player/AuthData.h"

#include "engine/net/Url.h"
#include "game/basics/StringExtensions.h"

#include <algorithm>

AuthData AuthData::I;

namespace {

void AddItem(std::string& query, std::string_view item) {
    if (item.empty()) return;
    // The query itself tells whether an item is the first, so skipped items leave no stray
    // separator.
    query += query.empty() ? '?' : '&';
    query += item;
}

void AddItem(std::string& query, std::string_view name, std::string_view value) {
    if (!value.empty()) AddItem(query, std::string(name) + "=" + Url::Encode(value));
}

}

// Counted as phones do: most letters are one, and what needs four bytes, such as an emoji, is two.
bool AuthData::ValidateUsername(std::string_view value) {
    // Continuation bytes are not counted, and lead bytes from 0xF0 count once more: é is 1 and a
    // simple emoji 1 + 1 = 2, so 30 of those just fit into 60.
    const auto length =
        std::ranges::count_if(value, [](unsigned char byte) { return (byte & 0xC0) != 0x80; }) +
        std::ranges::count_if(value, [](unsigned char byte) { return byte >= 0xF0; });
    return !StringExtensions::Trim(value).empty() && static_cast<std::size_t>(length) <= maxUsernameLength;
}

std::string AuthDataExtension::ToUrl(const AuthData& data) {
    std::string query;
    AddItem(query, "token", data.token);
    // Added without encoding, which would spoil the separators inside it.
    AddItem(query, data.queryParams);
    AddItem(query, "avatarId", data.avatarId);
    AddItem(query, "userName", data.userName);
    AddItem(query, "flow", data.flow);
    AddItem(query, "mainscreenFlow", data.mainscreenFlow);
    return query;
}
