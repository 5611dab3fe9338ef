#include "tests/game/fingers/Journey.h"

#include <algorithm>

namespace {

// What comes by itself over the menu.
constexpr std::string_view greetings[] = {"View/card/close", "View/window/close", "View/window/leave",
                                          "corner/close"};

// What a dialog is answered with, the most harmless first.
constexpr std::string_view answers[] = {"buttons/no", "buttons/close", "/close", ""};
constexpr std::string_view dialogs = "/dialogs/";

std::optional<Deed> Press(const Glance& glance, std::string_view end, std::string_view part = "") {
    for (const std::string& control : glance.controls) {
        if (control.ends_with(end) && control.find(part) != control.npos)
            return Deed{.kind = Deed::Kind::Tap, .target = control};
    }
    return std::nullopt;
}

}

const std::vector<Journey>& Journey::All() {
    static const std::vector<Journey> all = {
        {"search",
         20,
         {{"cards/allFives/card/action/open/two", "card/play"},
          {"cards/allFives/card/action/open/two", "card/play"}}},
        {"four",
         25,
         {{"cards/allFives/card/action/open/four", "card/play"},
          {"cards/allFives/card/action/open/four", "card/play"}}},
        {"draw",
         25,
         {{"cards/draw/card/action/open/two", "cards/draw", "card/play"},
          {"cards/block/card/action/open/two", "cards/block", "card/play"}}},
        {"friends",
         40,
         {{"cards/challenge/card/action/open/go", "cards/challenge", "/challenge", "buttons/yes",
           "card/play"},
          {"buttons/yes"}}},
        {"tournament",
         45,
         {{"card/play", "cards/tournament", "cards/robot", "cards/luck", "cards/challenge"},
          {"card/play", "cards/tournament", "cards/robot", "cards/luck", "cards/challenge"}}},
    };
    return all;
}

const Journey* Journey::Find(std::string_view name) {
    const auto found = std::ranges::find(All(), name, &Journey::name);
    return found == All().end() ? nullptr : &*found;
}

std::optional<Deed> Journey::Next(int player, const Glance& glance) const {
    std::optional<Deed> deed;
    for (const std::string_view end : ways[player]) {
        if (!deed) deed = Press(glance, end);
    }
    for (const std::string_view end : greetings) {
        if (!deed) deed = Press(glance, end);
    }
    for (const std::string_view end : answers) {
        if (!deed) deed = Press(glance, end, dialogs);
    }
    if (deed) deed->player = player;
    return deed;
}
