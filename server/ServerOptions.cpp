/*
 * Turns the command line into the settings of the server, by a table that holds the name, the help
 * and the setter of each option. Parse looks every argument up there, hands the setter its value
 * and gives up at the first one that fails. Help prints the same table, so a new row is both
 * understood and explained.
 */
#include "server/ServerOptions.h"

#include "engine/text/Log.h"

#include <algorithm>
#include <charconv>
#include <limits>

namespace {

constexpr int highestPort = 65535;

// The whole text has to be a number from 0 to highest: "80x", "-1" and an empty text fail. The
// number may have been written even then, but Parse drops the options after a failure.
bool Read(std::string_view text, int highest, int& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= 0 && number <= highest;
}

// Made once for each text-like setting, which the pointer to member names. An empty value fails.
template<auto setting>
bool Take(ServerOptions& options, const std::string& value) {
    options.server.*setting = value;
    return !value.empty();
}

struct Option {
    std::string_view name;
    std::string_view value; // what has to follow it, if anything
    std::string_view help;
    bool (*set)(ServerOptions& options, const std::string& value);
};
constexpr Option known[] = {
    {"--port", "NUMBER", "where games find it; 0 takes a free one",
     [](ServerOptions& options, const std::string& value) {
         return Read(value, highestPort, options.server.port);
     }},
    {"--data", "FOLDER", "keeps accounts and running tables there", &Take<&GameServerSettings::data>},
    {"--address", "ADDRESS", "listens there; 0.0.0.0 lets other computers in",
     &Take<&GameServerSettings::address>},
    {"--relay", "HEADER", "players come through a relay, which names their address in this header",
     &Take<&GameServerSettings::relay>},
    {"--public", "ADDRESS", "where games find it, if it is behind a relay: https://play.example",
     [](ServerOptions& options, const std::string& value) {
         options.server.publicAddress = value.substr(0, value.find_last_not_of('/') + 1);
         return GameServer::IsAddress(value);
     }},
    {"--developers", "", "anybody may play as a test player, and give himself what he needs",
     [](ServerOptions& options, const std::string&) { return options.server.isForDevelopers = true; }},
    {"--game", "PROCESS", "tells the address, and goes on in the background until that game has ended",
     [](ServerOptions& options, const std::string& value) {
         return Read(value, std::numeric_limits<int>::max(), options.game);
     }},
};

}

std::optional<ServerOptions> ServerOptions::Parse(std::span<const char* const> arguments) {
    ServerOptions options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const auto option = std::ranges::find(known, std::string_view(arguments[i]), &Option::name);
        if (option == std::end(known)) {
            Log::Error("There is no option {}\n{}", arguments[i], Help());
            return std::nullopt;
        }
        // An option without a value leaves the next argument alone, to be read as an option
        // itself. "--port" at the very end gets an empty text, which its setter refuses.
        const bool hasValue = !option->value.empty() && i + 1 < arguments.size();
        // Moves i on, so that the loop does not take the value for an option.
        const std::string value = hasValue ? arguments[++i] : "";
        if (!option->set(options, value)) {
            Log::Error("{} needs {}, not \"{}\"", option->name, option->value, value);
            return std::nullopt;
        }
    }
    return options;
}

std::string ServerOptions::Help() {
    std::string text;
    for (const Option& option : known) {
        text += fmt::format("  {:<20} {}\n", fmt::format("{} {}", option.name, option.value), option.help);
    }
    return text;
}
