#include "tests/game/fingers/Journey.h"

#include <algorithm>

namespace {

// What comes by itself over the menu.
constexpr std::string_view greetings[] = {"View/card/close", "View/window/close", "View/window/leave",
                                          "corner/close"};

// What a dialog is answered with, the most harmless first.
constexpr std::string_view answers[] = {"buttons/no", "buttons/close", "/close", ""};
constexpr std::string_view dialogs = "/dialogs/";

constexpr double thought = 0.4; // seconds
constexpr double doubt = 5;

std::optional<Deed> Press(const Glance& glance, std::string_view end, std::string_view part = "") {
    for (const std::string& control : glance.controls) {
        if (control.ends_with(end) && control.find(part) != control.npos)
            return Deed{.kind = Deed::Kind::Tap, .target = control};
    }
    return std::nullopt;
}

constexpr std::string_view play = "card/play", again = "buttons/again", home = "VictoryWindow/buttons/menu";
constexpr std::string_view two = "cards/allFives/card/action/open/two";
constexpr std::string_view four = "cards/allFives/card/action/open/four";

}

const std::vector<Journey>& Journey::All() {
    static const std::vector<Journey> all = {
        {"search", 5, 20, {{two, play}, {two, play}}},
        {"friends",
         5,
         30,
         {{"cards/challenge/card/action/open/go", "cards/challenge", "friend/challenge", play},
          {"buttons/yes"}}},
        {"four", 8, 40, {{four, play}, {four, play}}},
        {"draw",
         8,
         30,
         {{"cards/draw/card/action/open/two", "cards/draw", play},
          {"cards/block/card/action/open/two", "cards/block", play}}},
        {"tournament",
         8,
         200,
         {{"cards/tournament/card/action/open/go", "cards/tournament", "cards/robot", "cards/luck",
           "cards/challenge", play},
          {"cards/tournament/card/action/open/go", "cards/tournament", "cards/robot", "cards/luck",
           "cards/challenge", play}}},
        {"again", 50, 280, {{two, play, again}, {two, play, again}}},
        {"home", 240, 260, {{two, play, home}, {two, play, home}}},
    };
    return all;
}

const Journey* Journey::Find(std::string_view name) {
    const auto found = std::ranges::find(All(), name, &Journey::name);
    return found == All().end() ? nullptr : &*found;
}

std::optional<Deed> Journey::Next(int player, const Glance& glance, double secondsWithoutChange) const {
    std::optional<Deed> deed;
    if (secondsWithoutChange < thought) return deed;
    for (const std::string_view end : ways[player]) {
        if (!deed) deed = Press(glance, end);
    }
    for (const std::string_view end : greetings) {
        if (!deed) deed = Press(glance, end);
    }
    for (const std::string_view end : answers) {
        if (!deed && secondsWithoutChange > doubt) deed = Press(glance, end, dialogs);
    }
    if (deed) deed->player = player;
    return deed;
}
