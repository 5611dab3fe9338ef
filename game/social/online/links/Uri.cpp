/*
 * Accepts links by their form alone and cuts out what follows the host.
 */
#include "game/social/online/links/Uri.h"

#include <algorithm>
#include <cctype>

namespace {

bool IsVisible(unsigned char letter) {
    return letter > ' ' && letter != 127;
}

bool IsInScheme(unsigned char letter) {
    return std::isalnum(letter) || letter == '+' || letter == '-' || letter == '.';
}

}

std::optional<Uri> Uri::Read(std::string_view text) {
    const std::string_view scheme = text.substr(0, text.find(':'));
    // Without a colon the scheme is the whole text, and the size test fails. "game:x" passes;
    // ":x", "7up:x" and "game:a b" do not.
    const bool isLink = scheme.size() < text.size() && !scheme.empty() && std::isalpha(scheme.front()) &&
                        std::ranges::all_of(scheme, IsInScheme) && std::ranges::all_of(text, IsVisible);
    if (!isLink) return std::nullopt;
    Uri uri;
    uri.text = text;
    return uri;
}

std::string_view Uri::PathAndQuery() const {
    std::string_view rest = std::string_view(text).substr(0, text.find('#'));
    rest.remove_prefix(std::min(rest.size(), rest.find(':') + 1));
    if (rest.starts_with("//")) rest.remove_prefix(std::min(rest.size(), rest.find_first_of("/?", 2)));
    return rest;
}
