/*
 * Holds the one shared AuthData and turns such a record into the query part of an address.
 */
#include "game/social/AuthData.h"

#include "engine/net/Url.h"

AuthData AuthData::I;

namespace {

void AddItem(std::string& query, std::string_view item) {
    if (item.empty()) return;
    // The first item opens the query and later ones are joined to it: token "a" and flow "b" give
    // "?token=a&flow=b". If all are empty, the result is empty too, without a question mark.
    query += query.empty() ? '?' : '&';
    query += item;
}

void AddItem(std::string& query, std::string_view name, std::string_view value) {
    if (!value.empty()) AddItem(query, std::string(name) + "=" + Url::Encode(value));
}

}

std::string AuthDataExtension::ToUrl(const AuthData& data) {
    std::string query;
    AddItem(query, "token", data.token);
    // Goes in as it stands, since encoding would also change the signs between its names and
    // values.
    AddItem(query, data.queryParams);
    AddItem(query, "avatarId", data.avatarId);
    AddItem(query, "userName", data.userName);
    AddItem(query, "flow", data.flow);
    AddItem(query, "mainscreenFlow", data.mainscreenFlow);
    return query;
}
