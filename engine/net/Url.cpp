/*
 * Takes an address apart and turns query values into their escaped form and back. Parse goes
 * through the text from left to right: TakeUntil cuts off a piece but leaves the mark that ended
 * it, and that mark tells the next step what follows. Encode and Decode work byte by byte and need
 * nothing from Parse.
 */
#include "engine/net/Url.h"

#include "engine/text/Names.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <fmt/format.h>
#include <stdexcept>

namespace {

struct Scheme {
    std::string_view name;
    int port;
    bool isEnciphered;
};

constexpr std::array schemes = {
    Scheme{"http", 80, false},
    Scheme{"https", 443, true},
    Scheme{"ws", 80, false},
    Scheme{"wss", 443, true},
};

const Scheme* FindScheme(std::string_view name) {
    const auto found = std::find_if(schemes.begin(), schemes.end(),
                                    [=](const Scheme& scheme) { return IsSameName(scheme.name, name); });
    return found == schemes.end() ? nullptr : &*found;
}

// What stands before any of the marks. The text keeps the rest, the mark included.
std::string_view TakeUntil(std::string_view& text, std::string_view marks) {
    // Without a mark find_first_of gives npos: everything is taken and the text is left empty.
    const std::string_view taken = text.substr(0, text.find_first_of(marks));
    text.remove_prefix(taken.size());
    return taken;
}

bool ReadPort(std::string_view digits, int& port) {
    // The digits must fill the whole text, so "80x" fails, and so does the empty port of "host:".
    // 70000 still fits an int and is refused by the range.
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), port);
    return error == std::errc() && end == digits.data() + digits.size() && port > 0 && port <= 65535;
}

// Taking the letter as unsigned lets bytes above 127 pass, as in UTF-8.
bool IsVisible(unsigned char letter) {
    return letter > ' ' && letter != 127;
}

bool IsPlain(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '-' || letter == '.' ||
           letter == '_' || letter == '~';
}

}

Url Url::Parse(std::string_view text) {
    const std::invalid_argument error(fmt::format("\"{}\" is no address", text));
    std::string_view rest = text;
    const Scheme* scheme = FindScheme(TakeUntil(rest, ":"));
    if (!scheme || !rest.starts_with("://") || !std::all_of(text.begin(), text.end(), IsVisible)) throw error;
    rest.remove_prefix(3);

    Url url{.isEnciphered = scheme->isEnciphered, .port = scheme->port};
    std::string_view place = TakeUntil(rest, "/?#");
    if (place.starts_with('[')) { // as in [::1]:80
        // "[::1]:80" gives the host "::1". Then the bracket goes, and ":80" is left for the port.
        url.host = TakeUntil(place, "]").substr(1);
        place.remove_prefix(std::min<std::size_t>(place.size(), 1));
    } else {
        url.host = TakeUntil(place, ":");
    }
    if (url.host.empty() || !(place.empty() || ReadPort(place.substr(1), url.port))) throw error;

    url.path = TakeUntil(rest, "?#");
    if (url.path.empty()) url.path = "/";
    // What begins with '#' stays behind in rest and is dropped.
    if (rest.starts_with('?')) url.query = TakeUntil(rest, "#").substr(1);
    return url;
}

std::string Url::Encode(std::string_view value) {
    std::string encoded;
    for (const char letter : value) {
        if (IsPlain(letter)) {
            encoded += letter;
        } else {
            // Without the cast a byte above 127 could count as negative. The byte 0xE4 becomes
            // "%E4".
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
        // Both digits must be there and be hexadecimal: "%41" gives "A", while "%4" at the end and
        // "%4G" stay as they are.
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
