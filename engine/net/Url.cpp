#include "engine/net/Url.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <fmt/format.h>
#include <stdexcept>

namespace {

struct Scheme {
    std::string_view name;
    std::string_view port;
};

constexpr std::array schemes = {
    Scheme{"http", "80"},
    Scheme{"https", "443"},
    Scheme{"ws", "80"},
    Scheme{"wss", "443"},
};

bool IsAddress(std::string_view text) {
    return std::all_of(text.begin(), text.end(),
                       [](unsigned char letter) { return letter > ' ' && letter != 127; });
}

// What stands before any of the marks. The text keeps the rest, the mark included.
std::string_view TakeUntil(std::string_view& text, std::string_view marks) {
    const std::string_view taken = text.substr(0, text.find_first_of(marks));
    text.remove_prefix(taken.size());
    return taken;
}

bool IsPlain(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '-' || letter == '.' ||
           letter == '_' || letter == '~';
}

}

Url Url::Parse(std::string_view text) {
    std::string_view rest = text;
    const std::string_view scheme = TakeUntil(rest, ":");
    const auto known = std::find_if(schemes.begin(), schemes.end(), [=](const Scheme& candidate) {
        return std::equal(scheme.begin(), scheme.end(), candidate.name.begin(), candidate.name.end(),
                          [](unsigned char a, char b) { return std::tolower(a) == b; });
    });
    if (known == schemes.end() || !rest.starts_with("://") || !IsAddress(text)) {
        throw std::invalid_argument(fmt::format("\"{}\" is no address", text));
    }
    rest.remove_prefix(3);

    Url url{.scheme = std::string(known->name)};
    std::string_view place = TakeUntil(rest, "/?#");
    if (place.starts_with('[')) { // as in [::1]:80
        place.remove_prefix(1);
        url.host = TakeUntil(place, "]");
        place.remove_prefix(std::min<std::size_t>(place.size(), 1));
    } else {
        url.host = TakeUntil(place, ":");
    }
    if (url.host.empty()) throw std::invalid_argument(fmt::format("\"{}\" names no server", text));
    url.port = place.size() > 1 ? place.substr(1) : known->port;
    url.path = TakeUntil(rest, "?#");
    if (url.path.empty()) url.path = "/";
    if (rest.starts_with('?')) url.query = TakeUntil(rest, "#").substr(1);
    return url;
}

std::string Url::Encode(std::string_view value) {
    std::string encoded;
    for (const char letter : value) {
        if (IsPlain(letter)) {
            encoded += letter;
        } else {
            encoded += fmt::format("%{:02X}", static_cast<unsigned char>(letter));
        }
    }
    return encoded;
}

std::string Url::Decode(std::string_view value) {
    std::string decoded;
    for (std::size_t i = 0; i < value.size(); ++i) {
        unsigned char letter = 0;
        const char* digits = value.data() + i + 1;
        if (value[i] == '%' && i + 2 < value.size() &&
            std::from_chars(digits, digits + 2, letter, 16).ptr == digits + 2) {
            decoded += static_cast<char>(letter);
            i += 2;
        } else {
            decoded += value[i] == '+' ? ' ' : value[i];
        }
    }
    return decoded;
}
