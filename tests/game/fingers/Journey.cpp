/*
 * Steers two scripted players by the names of the controls they can press. A table of journeys
 * gives each player a list of name endings, and Next turns that list, the controls he has now and
 * the time without change into one deed or none. Nothing is kept here between calls: what was
 * tried, and how long nothing has happened, comes from the Evening.
 */
#include "tests/game/fingers/Journey.h"

#include <algorithm>

namespace {

// What comes by itself over the menu.
constexpr std::string_view greetings[] = {"View/card/close", "View/window/close", "View/window/leave",
                                          "corner/close"};

// What a dialog is answered with, the most harmless first.
constexpr std::string_view answers[] = {"buttons/no", "buttons/close", "/close", ""};
// Has to be part of a control's name before the control counts as an answer. Without it the empty
// ending above would fit any control on the screen.
constexpr std::string_view dialogs = "/dialogs/";

constexpr double thought = 0.4; // seconds
constexpr double doubt = 5;
constexpr double despair = 12;

constexpr std::string_view play = "card/play", again = "buttons/again", home = "VictoryWindow/buttons/menu";
constexpr std::string_view two = "cards/allFives/card/action/open/two";
constexpr std::string_view four = "cards/allFives/card/action/open/four";

// The steps run from the last to the first. Once the card is open, its "go" is found before
// "cards/challenge"; the other way round, the card itself would be taken first as long as it was
// untried.
const std::vector<std::string_view> challenging = {"cards/challenge/card/action/open/go", "cards/challenge",
                                                   "friend/challenge", "UniversalDialog/card/buttons/close",
                                                   play};
const std::vector<std::string_view> challenged = {"buttons/yes"};

constexpr std::string_view luck = "cards/luck/card/action/open/go";
const std::vector<std::string_view> wheel = {"game/spin", "wheel/card/play", luck, "cards/luck",
                                             "cards/challenge"};
const std::vector<std::string_view> hiLo = {"next/collect",   "answers/lower",  "next/play",
                                            "hiLo/card/play", "cards/hiLo",     luck,
                                            "cards/luck",     "cards/challenge"};
const std::vector<std::string_view> scratchCard = {"howTo/go",        "Scratcher/room/card/board",
                                                   "side/again",      "scratcher/card/play",
                                                   "cards/scratcher", luck,
                                                   "cards/luck",      "cards/challenge"};

}

const std::vector<Journey>& Journey::All() {
    // Each row holds the name, begin and end, then the endings for player 0 and for player 1.
    // "friends" and "challenged" hold the same two lists swapped, so both players take both parts.
    static const std::vector<Journey> all = {
        {"search", 5, 20, {{two, play}, {two, play}}},
        {"friends", 5, 30, {challenging, challenged}},
        {"challenged", 5, 30, {challenged, challenging}},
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
        {"door", 8, 60, {{"buttons/yes", "interface/leave"}, challenging}},
        {"video", 8, 60, {{"buttons/reward", two, play, "interface/leave"}, {two, play, home}}},
        {"wheel", 5, 60, {wheel, hiLo}},
        {"hiLo", 5, 60, {hiLo, scratchCard}},
        {"scratch", 5, 60, {scratchCard, wheel}},
        {"store",
         5,
         30,
         {{"bar/bar0", "cards/toPortraits", "content/portrait"},
          {"bar/bar0", "cards/toTileSkins", "content/skin"}}},
        {"profile",
         5,
         30,
         {{"top/plate", "card/edit", "content/portrait#1"},
          {"top/plate", "tabs/toFriends", "tabs/toLeaders"}}},
        {"options", 5, 30, {{"bar/bar3", "soundSwitch", "looseSwitch"}, {"bar/bar3", "switches/speech"}}},
    };
    return all;
}

const Journey* Journey::Find(std::string_view name) {
    const auto found = std::ranges::find(All(), name, &Journey::name);
    // The list is static and const, so the pointer stays good. A name that no row has gives null.
    return found == All().end() ? nullptr : &*found;
}

std::optional<Deed> Journey::Next(int player, const Evening& evening) const {
    const double waited = evening.SecondsWithoutChange(player);
    // Both times have to reach 0.4 seconds: after 3 without a change but 0.2 since the last tap,
    // the smaller one counts and he does nothing yet.
    if (std::min(waited, evening.SecondsWithoutTap(player)) < thought) return std::nullopt;
    double pause = 0;
    // Holds pause by reference, so a deed gets the value it has when this is called. An empty
    // ending or part fits any name, and the first untried control that fits is pressed.
    const auto press = [&](std::string_view end, std::string_view part = "") -> std::optional<Deed> {
        for (const std::string& control : evening.Of(player).controls) {
            if (control.ends_with(end) && control.find(part) != control.npos &&
                !evening.WasTried(player, control))
                return Deed{.pause = pause, .player = player, .kind = Deed::Kind::Tap, .target = control};
        }
        return std::nullopt;
    };
    // The order of the endings decides, not that of the controls. The player is an index here, so
    // he has to be 0 or 1.
    for (const std::string_view end : ways[player]) {
        if (auto deed = press(end)) return deed;
    }
    for (const std::string_view end : greetings) {
        if (auto deed = press(end)) return deed;
    }
    // From here on only the time since the last change counts, so after 5 seconds one answer can
    // follow another as soon as the last tap is 0.4 seconds old.
    if (waited < doubt) return std::nullopt;
    pause = thought;
    for (const std::string_view end : answers) {
        if (auto deed = press(end, dialogs)) return deed;
    }
    if (!evening.Of(player).isInMenu || waited < despair) return std::nullopt;
    if (auto deed = press("")) return deed;
    // Going back is no control in the list, so it is looked up under a name of its own.
    if (evening.WasTried(player, "back")) return std::nullopt;
    return Deed{.pause = pause, .player = player, .kind = Deed::Kind::Back};
}
