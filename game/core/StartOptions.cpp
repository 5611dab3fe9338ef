/*
 * Turns the command line into StartOptions by means of one table, which both Parse and Help walk
 * through. Each entry has a name, a word for the value it takes, a help text and a function that
 * stores the value and says whether it was understood. Parse stops at the first unknown name or
 * refused value, and at the end checks that the options fit together. A new option therefore needs
 * one entry in the table and a field to write to.
 */
#include "game/core/StartOptions.h"

#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "game/match/MatchMoment.h"

#include <algorithm>
#include <array>
#include <cstdio>

namespace {

constexpr const char* firstScene = "BootstrapScene";

// As scanf does, but all of the text has to fit.
template<class... Values>
bool Read(const std::string& text, const std::string& format, Values*... values) {
    // Stays 0 if the scan stops before it reaches %n, so such a text fails the comparison below.
    int length = 0;
    const int count = std::sscanf(text.c_str(), (format + "%n").c_str(), values..., &length);
    // %n is not counted among the values. For "%dx%d", the text 2400x1080 gives 2 values and
    // length 9 and fits; 2400x1080px also gives 2 values and length 9, but has 11 characters and
    // is refused.
    return count == sizeof...(values) && length == static_cast<int>(text.size());
}

struct Option {
    std::string_view name;
    // Empty for a switch that stands alone; Parse then leaves the next argument untouched.
    std::string_view value; // what has to follow it
    std::string_view help;
    // Stores the value and returns whether it is acceptable. It may leave a partly filled entry
    // behind when it fails, since Parse then gives up the options as a whole.
    bool (*set)(StartOptions& options, const std::string& value);
};

// A picture would wait for it for ever.
bool IsMomentMissing(const StartOptions& options) {
    if (!options.until) return false;
    const bool isOnline = options.match && options.match->isOnline;
    // Any match will do for a moment that needs no server, and an online match will do for each
    // moment. So with a moment that needs the server, draw-2 is refused and online-2 is accepted.
    if (options.match && (isOnline || !options.until->needsServer)) return false;
    Log::Error("\"{}\" needs a match{}", options.until->name,
               options.until->needsServer ? " on a server, such as --match online-2"
                                          : ", such as --match draw-2");
    return true;
}

constexpr std::array known = {
    Option{"--scene", "NAME", "begins with this scene",
           [](StartOptions& options, const std::string& value) {
               // The comma operator stores first and then returns the test, so an empty value, as
               // when the argument is missing, is refused.
               return options.scene = value, !value.empty();
           }},
    Option{
        "--view", "PATH", "shows one view by itself, and opens it anew when its file is saved",
        [](StartOptions& options, const std::string& value) { return options.view = value, !value.empty(); }},
    Option{"--match", "GAME",
           "sits down to all-fives-2, draw-2 or block-2 against a bot, or with 4 against three; "
           "online-2 and online-4 need a server",
           [](StartOptions& options, const std::string& value) {
               return (options.match = MatchAlone::Parse(value)).has_value();
           }},
    Option{"--self", "", "the player's seat plays by itself",
           [](StartOptions& options, const std::string&) { return options.isPlayedBySelf = true; }},
    Option{"--until", "MOMENT",
           "lets the match play itself until the picture shows it dealt, dragging, scored, drawing, "
           "passed, blocked, revealed, won or, on a server, the summary after a round",
           [](StartOptions& options, const std::string& value) {
               // Nobody is there to move the tiles while the picture is awaited, so this also
               // turns on what --self does. An unknown moment gives null and is refused.
               return options.isPlayedBySelf = true, (options.until = MatchMoment::Find(value)) != nullptr;
           }},
    Option{"--server", "ADDRESS",
           "asks this server first, such as http://127.0.0.1:8080; a view then has a player",
           [](StartOptions& options, const std::string& value) {
               return options.server = value, value.starts_with("http");
           }},
    Option{"--picture", "FILE", "saves what is seen as a PNG file, without a window",
           [](StartOptions& options, const std::string& value) {
               return options.picture = value, !value.empty();
           }},
    Option{"--time", "SECONDS", "of the game that pass before the picture or in the benchmark",
           [](StartOptions& options, const std::string& value) {
               // Zero is allowed, a negative time is not.
               return Read(value, "%lf", &options.time) && options.time >= 0;
           }},
    Option{"--size", "WxH", "of the screen in pixels, such as 2400x1080",
           [](StartOptions& options, const std::string& value) {
               return Read(value, "%dx%d", &options.size.x, &options.size.y) && options.size.x > 0 &&
                      options.size.y > 0;
           }},
    Option{"--safe-area", "L,B,W,H", "the part that no notch covers, in pixels from the lower left",
           [](StartOptions& options, const std::string& value) {
               Rect& area = options.safeArea.emplace();
               return Read(value, "%f,%f,%f,%f", &area.min.x, &area.min.y, &area.size.x, &area.size.y);
           }},
    Option{"--tap", "X,Y@SECONDS", "taps there at that time, in pixels from the upper left; may be repeated",
           [](StartOptions& options, const std::string& value) {
               StartOptions::Tap& tap = options.taps.emplace_back();
               return Read(value, "%f,%f@%lf", &tap.position.x, &tap.position.y, &tap.time);
           }},
    Option{"--drag", "X,Y,X,Y@SECONDS", "draws a finger from the first point to the other in half a second",
           [](StartOptions& options, const std::string& value) {
               StartOptions::Tap& tap = options.taps.emplace_back();
               // Having an end is what makes a tap a drag; both kinds share one list, in the order
               // they were given.
               glm::vec2& end = tap.end.emplace();
               return Read(value, "%f,%f,%f,%f@%lf", &tap.position.x, &tap.position.y, &end.x, &end.y,
                           &tap.time);
           }},
    Option{
        "--data", "FOLDER", "keeps preferences there; a picture begins without any unless this is given",
        [](StartOptions& options, const std::string& value) { return options.data = value, !value.empty(); }},
    Option{"--push", "FILE",
           "sends this message to the game that runs with the same data; without one it starts",
           [](StartOptions& options, const std::string& value) {
               const std::optional<std::string> message = Files::Read(value);
               // A file that cannot be read and an empty one are both refused, as there would be
               // no message to send.
               return options.pushes.push_back(message.value_or("")), message && !message->empty();
           }},
    Option{"--link", "URI", "opens this link there, such as https://pipwright.example/?bonus=welcome",
           [](StartOptions& options, const std::string& value) {
               return options.links.push_back(value), !value.empty();
           }},
    Option{"--debug", "", "opens the developers' panel, and keeps the log in the folder Logs of the data",
           [](StartOptions& options, const std::string&) { return options.isDebug = true; }},
    Option{"--benchmark", "",
           "tells how long the frames take; alone: whether the game is as fast as it has to be",
           [](StartOptions& options, const std::string&) { return options.isBenchmark = true; }},
};

}

std::optional<StartOptions> StartOptions::Parse(std::span<const char* const> arguments) {
    StartOptions options;
    // Set before the arguments are read, so that --scene can replace it.
    options.scene = firstScene;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        const auto option = std::ranges::find(known, name, &Option::name);
        if (option == known.end()) {
            Log::Error("There is no option {}\n{}", name, Help());
            return std::nullopt;
        }
        std::string value;
        // The index moves only for options that take a value. If the line ends there, the value
        // stays empty and is left to the option to refuse.
        if (!option->value.empty() && ++i < arguments.size()) value = arguments[i];
        if (!option->set(options, value)) {
            Log::Error("{} needs {}, not \"{}\"", name, option->value, value);
            return std::nullopt;
        }
    }
    // Checked after the loop, because --until may stand before the --match it depends on.
    if (IsMomentMissing(options)) return std::nullopt;
    return options;
}

std::string StartOptions::Help() {
    std::string text;
    for (const Option& option : known) {
        // Name and value are joined first and then padded to 24 characters, so the help texts line
        // up in one column.
        text += fmt::format("  {:<24} {}\n", fmt::format("{} {}", option.name, option.value), option.help);
    }
    return text;
}
