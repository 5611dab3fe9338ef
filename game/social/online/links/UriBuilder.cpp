/*
 * Collects an address and its parameters, and encodes names and values when the link is written.
 */
#include "game/social/online/links/UriBuilder.h"

#include "engine/net/Url.h"

UriBuilder& UriBuilder::SetUrl(std::string_view newUrl) {
    url = newUrl;
    return *this;
}

UriBuilder& UriBuilder::AddParameter(std::string_view name, std::string_view value) {
    // Adding a name twice keeps both; RemoveParameter drops both.
    parameters.emplace_back(name, value);
    return *this;
}

UriBuilder& UriBuilder::RemoveParameter(std::string_view name) {
    std::erase_if(parameters, [=](const auto& parameter) { return parameter.first == name; });
    return *this;
}

std::string UriBuilder::ToString() const {
    // Goes in unencoded and should have no query, since the first parameter brings the "?".
    std::string text = url;
    char separator = '?';
    for (const auto& [name, value] : parameters) {
        text += separator + Url::Encode(name) + "=" + Url::Encode(value);
        separator = '&';
    }
    return text;
}
