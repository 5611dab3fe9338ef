/*
 * Picks the next deed for one of several players who share an evening. Next first handles what
 * concerns the whole evening, such as a new journey, a mishap or a rest, and otherwise asks NextOf
 * for the player it drew. NextOf looks at that player's glance and follows the shared journey most
 * of the time, or else plays, types, gestures or taps. The random source, the timers, the journey
 * and the count of presses are shared, so what one player does changes what the others are likely
 * to do.
 */
#include "tests/game/fingers/CarelessPlayers.h"

#include "engine/scene/Clock.h"

#include <algorithm>

namespace {

constexpr double doubtful = 8;  // seconds without a change, until all is tried one after the other
constexpr double stretch = 240; // of time with mishaps, and as long without

// Whether it lies over the table: a dialog, a window, the chat, or who speaks or is looked at, with the cover
// behind him.
bool LiesOverTable(const std::string& control) {
    // The cover must match whole and the next path and the windows by their beginning, while talk
    // and dialogs may lie at any depth.
    return control == "Level/hud/moving/cover" || control.starts_with("Level/hud/moving/uncovered/") ||
           control.find("/talk/") != control.npos || control.starts_with("Windows/") ||
           control.find("/dialogs/") != control.npos;
}

}

// Shifting away the low 8 bits leaves a whole number below 2^24, which a float holds exactly. A
// range may begin below zero: From(-0.6f, 0.6f) with half of 2^24 gives 0.
float CarelessPlayers::From(float low, float high) {
    return low + (high - low) * static_cast<float>(source() >> 8) / static_cast<float>(1 << 24);
}

Deed CarelessPlayers::Next(const Evening& evening) {
    const double now = Clock::RealTime();
    const int player = Below(Evening::friends);
    if (now > nextJourney) {
        nextJourney = now + From(60, 300);
        // The two extra numbers stand for no journey. With four journeys, 4 and 5 out of 0 to 5
        // would leave the players to themselves until the next draw.
        const int which = Below(static_cast<int>(Journey::All().size()) + 2);
        // Keeps a pointer into the list between calls, so the list must stay in place as long as
        // the journey is followed.
        journey = which < static_cast<int>(Journey::All().size()) ? &Journey::All()[which] : nullptr;
    }
    if (now > nextMishap) {
        nextMishap = now + From(5, 60);
        // Two stretches with mishaps are followed by one without. At 300 seconds the number is 1
        // and a mishap comes; at 500 it is 2, and the choice goes on below, with the next time
        // already set.
        if (static_cast<int>(now / stretch) % 3 != 2) return Mishap();
    }
    // A rest is for the whole evening, so it waits until both are in the menu.
    const bool areInMenu = evening.Of(0).isInMenu && evening.Of(1).isInMenu;
    if (now > nextRest && areInMenu) {
        nextRest = now + From(100, 400);
        return {.kind = Deed::Kind::Rest, .seconds = 25};
    }
    Deed deed = NextOf(player, evening);
    // NextOf leaves the player out of its deeds, so he is filled in here for whichever way it
    // returned.
    deed.player = player;
    return deed;
}

Deed CarelessPlayers::NextOf(int player, const Evening& evening) {
    const Glance& glance = evening.Of(player);
    // A player at a table is left out, however long nothing changes for him.
    if (evening.SecondsWithoutChange(player) > doubtful && !glance.isPlaying)
        return LookForWayOn(player, evening);
    const bool waitsForTap = glance.isPlaying && std::ranges::any_of(glance.controls, &LiesOverTable);
    // Comes before the journey and the tiles, since something over the table may have to be tapped
    // before the match can go on. The other 60 in 100 go on as usual.
    if (waitsForTap && IsLucky(0.4f)) return Tap(glance);
    // While there is a journey, nine choices in ten end here, with its deed or with a short pause
    // if it has none for this player now. The tenth goes on below, as a careless player would
    // stray.
    if (journey && !IsLucky(0.1f)) {
        if (const auto deed = journey->Next(player, evening)) return *deed;
        return {.seconds = From(0.1f, 0.6f)};
    }
    // One timer for all players: whoever is drawn first in the menu after that time gets the
    // riches.
    if (Clock::RealTime() > nextRiches && glance.isInMenu) {
        nextRiches = Clock::RealTime() + From(60, 300);
        return {.kind = Deed::Kind::Riches, .where = {From(0, 1), 0}};
    }
    if (glance.isTyping && IsLucky(0.7f)) {
        if (IsLucky(0.4f)) return {.pause = 0.1, .kind = Deed::Kind::Enter};
        return {.pause = 0.1,
                .kind = Deed::Kind::Type,
                .target = OneOf<const char*>({"Ana", "x", "ana@home.example", "<b>Rui</b>",
                                              "A very long name of somebody", " ", "12"})};
    }
    // At the table 985 in 1000 of the choices that get here play on; the others go back, touch,
    // drag or tap in the middle of a match.
    if (glance.isPlaying && !IsLucky(0.015f)) return PlayMatch();
    const float chance = From(0, 1);
    const glm::vec2 where{From(0, 1), From(0, 1)};
    // The bounds add up, so back has 5 in 100, touch 3 and drag 8; what is left taps.
    if (chance < 0.05f) return {.pause = From(0, 1), .kind = Deed::Kind::Back};
    if (chance < 0.08f)
        return {.pause = From(0, 1), .kind = Deed::Kind::Touch, .where = where, .seconds = From(0, 1)};
    if (chance < 0.16f) {
        const glm::vec2 way{From(-0.6f, 0.6f), From(-0.6f, 0.6f)};
        return {.pause = From(0, 1),
                .kind = Deed::Kind::Drag,
                .where = where,
                .way = way,
                .seconds = From(0.05f, 0.5f)};
    }
    return Tap(glance);
}

// Presses all that can be pressed, one after the other.
Deed CarelessPlayers::LookForWayOn(int player, const Evening& evening) {
    // Tries are kept for each player apart, so one player's tap does not count as tried for
    // another. The order of the glance decides which control comes first.
    for (const std::string& control : evening.Of(player).controls) {
        if (!evening.WasTried(player, control))
            return {.pause = 0.2, .kind = Deed::Kind::Tap, .target = control};
    }
    // Not while something still moves that was pressed before.
    if (!evening.WasTried(player, "back")) return {.pause = 2, .kind = Deed::Kind::Back};
    return {.seconds = 1};
}

// Waits in 60 of 100 cases. Of the rest, two in five leave way and seconds at their defaults, and
// the others get a way that leans to positive y.
Deed CarelessPlayers::PlayMatch() {
    if (IsLucky(0.6f)) return {.kind = Deed::Kind::Wait, .seconds = From(0.5f, 3)};
    Deed deed{.pause = From(0, 1), .kind = Deed::Kind::Tile, .where = {From(0, 1), From(0, 1)}};
    if (IsLucky(0.4f)) return deed;
    deed.way = {From(-0.3f, 0.3f), From(-0.1f, 0.6f)};
    deed.seconds = OneOf({0.06, 0.2, 0.5, 1.5});
    return deed;
}

Deed CarelessPlayers::Tap(const Glance& glance) {
    if (glance.controls.empty()) return {.kind = Deed::Kind::Wait, .seconds = 0.5};
    const auto kindOf = [](const std::string& name) { return name.substr(0, name.find('#')); };
    // Counted before the weights, because a row's share depends on how many rows of its kind are
    // seen now.
    std::map<std::string, int> alike; // the rows of a list
    for (const std::string& control : glance.controls) ++alike[kindOf(control)];
    std::vector<double> weights;
    double sum = 0;
    for (const std::string& control : glance.controls) {
        const std::string kind = kindOf(control);
        const int count = presses[kind];
        // Presses are counted by kind and for all players together. Four rows never pressed weigh
        // 1/4 each; once one of them was pressed, each weighs 1/(2 * 2 * 4) = 1/16.
        sum += 1.0 / ((1 + count) * (1 + count) * alike[kind]);
        weights.push_back(sum);
    }
    // Walks the running sums to the first that reaches the draw. The list is not empty here, so
    // there is a last control to stop at.
    const double chosen = From(0, 1) * sum;
    std::size_t at = 0;
    while (at + 1 < weights.size() && weights[at] < chosen) ++at;
    const std::string& name = glance.controls[at];
    ++presses[kindOf(name)];
    Deed deed{.pause = OneOf({0.0, 0.05, 0.3, 1.0, 2.0}), .kind = Deed::Kind::Tap, .target = name};
    // Six in 100 taps are doubled. Of the other 94, six in 100 also get a second place, about 5.6
    // in 100 of the whole.
    if (IsLucky(0.06f))
        deed.kind = Deed::Kind::TapTwice;
    else if (IsLucky(0.06f)) {
        deed.kind = Deed::Kind::TapTwo;
        deed.where = {From(0, 1), From(0, 1)};
    }
    return deed;
}

Deed CarelessPlayers::Mishap() {
    using Kind = Deed::Kind;
    // The kinds from Cut to just before Count are the mishaps, so a new one has to be put between
    // them in the enum, or it is never drawn.
    const int first = static_cast<int>(Kind::Cut);
    Deed deed{.pause = From(0, 2),
              .player = Below(Evening::friends),
              .kind = static_cast<Kind>(first + Below(static_cast<int>(Kind::Count) - first)),
              .where = {From(0, 1), From(0, 1)},
              .seconds = OneOf({0.5, 2.0, 7.0, 20.0, 40.0})};
    switch (deed.kind) {
    // These three share one choice of target; the time drawn above stays.
    case Kind::Cut:
    case Kind::Silence:
    case Kind::Network: deed.target = OneOf<const char*>({"", "menu", "table"}); break;
    // From one hour up to eight days, in seconds, instead of the short time drawn above.
    case Kind::Hours: deed.seconds = OneOf({3600.0, 86400.0, 3 * 86400.0, 8 * 86400.0}); break;
    case Kind::Link:
        deed.target = OneOf<const char*>({"bonus=welcome", "bonus=comeback&action=hiLo",
                                          "bonus=thanks&action=spinWheel", "bonus=comeback&action=scratcher",
                                          "roomName=ZezedaRirav&playerCount=2"});
        break;
    case Kind::Note:
        // Fields are joined by '&' as in a link, and some values are JSON. The cases mix notes
        // with and without a title, an action or an offer.
        deed.target = OneOf<const char*>(
            {"bonus=comeback", "bonus=thanks", "roomName=ZezedaRirav&playerCount=2",
             "title=welcome_title&body=welcome&button=button_bonus_ok",
             R"(title=thanks_title&body=thanks&button=claim&action={"item": 6, "amount": 3})",
             R"(newRoomsOfferDescription={"playerCount": 2, "sceneType": "Hawaii"})"});
        break;
    default: break;
    }
    return deed;
}
