/*
 * Picks one deed at a time for a tried game, from a seeded source and from what the game shows.
 * Next goes down a list in order of urgency: a game that stands still, a mishap, riches, a rest,
 * typing, a match, and last a random gesture or a tap. An earlier case that returns keeps the
 * later ones from being looked at. Taps remember what was pressed, so that rarely pressed controls
 * come up more often. Choices also depend on the clock, so a seed repeats a run only if time and
 * sights repeat too.
 */
#include "tests/game/fingers/CarelessPlayer.h"

namespace {

constexpr double doubtful = 8;  // seconds without a change, until all is tried one after the other
constexpr double stretch = 240; // of time with mishaps, and as long without

}

// Takes the upper 24 of 32 bits, as many as a float holds exactly, and divides by 2^24, so the
// fraction is from 0 to just below 1. From(5, 60) with 8388608 gives 5 + 55 * 0.5 = 32.5.
float CarelessPlayer::From(float low, float high) {
    return low + (high - low) * static_cast<float>(source() >> 8) / static_cast<float>(1 << 24);
}

Deed CarelessPlayer::Next(const TriedGame& game) {
    const double now = Clock::RealTime();
    if (game.SecondsWithoutWayOn() > doubtful) return LookForWayOn(game);
    if (now > nextMishap) {
        // Set even in a calm stretch, so that no overdue mishap waits for its end. At 100 seconds
        // the stretch is 0 and a mishap comes; at 300 it is 1, and the choice goes on below.
        nextMishap = now + From(5, 60);
        if (static_cast<int>(now / stretch) % 2 == 0) return Mishap();
    }
    // Outside the menu the time is left as it is, so an overdue deed comes at a later choice in
    // the menu.
    if (now > nextRiches && game.IsInMenu()) {
        nextRiches = now + From(60, 300);
        return {.kind = Deed::Kind::Riches, .where = {From(0, 1), 0}};
    }
    if (now > nextRest && game.IsInMenu()) {
        nextRest = now + From(100, 400);
        return {.kind = Deed::Kind::Rest, .seconds = 25};
    }
    // Of the choices while typing, 28 in 100 press enter, 42 type one of these texts, and 30 fall
    // through to the rest.
    if (game.IsTyping() && IsLucky(0.7f)) {
        if (IsLucky(0.4f)) return {.pause = 0.1, .kind = Deed::Kind::Enter};
        return {.pause = 0.1,
                .kind = Deed::Kind::Type,
                .target = OneOf<const char*>({"Ana", "x", "ana@home.example", "<b>Rui</b>",
                                              "A very long name of somebody", " ", "12"})};
    }
    if (game.IsPlaying() && !IsLucky(0.015f)) return PlayMatch();
    // One draw shared out in bands: 5 in 100 go back, 3 touch, 8 drag and the other 84 tap.
    const float chance = From(0, 1);
    const glm::vec2 where{From(0, 1), From(0, 1)};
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
    return Tap(game);
}

// Relies on the game remembering what was tried: each call gives the first control not yet tried,
// then back, then waits a second. It draws no random number.
Deed CarelessPlayer::LookForWayOn(const TriedGame& game) {
    for (const Sight::Pressable& control : game.Pressable()) {
        if (!game.WasTried(control.name))
            return {.pause = 0.2, .kind = Deed::Kind::Tap, .target = control.name};
    }
    if (!game.WasTried("back")) return {.pause = 0.2, .kind = Deed::Kind::Back};
    return {.kind = Deed::Kind::Wait, .seconds = 1};
}

// 60 in 100 wait, 16 give a tile without a way, and 24 give it a way and a time to move.
Deed CarelessPlayer::PlayMatch() {
    if (IsLucky(0.6f)) return {.kind = Deed::Kind::Wait, .seconds = From(1, 6)};
    Deed deed{.pause = From(0, 1), .kind = Deed::Kind::Tile, .where = {From(0, 1), From(0, 1)}};
    if (IsLucky(0.4f)) return deed;
    deed.way = {From(-0.3f, 0.3f), From(-0.1f, 0.6f)};
    deed.seconds = OneOf({0.06, 0.2, 0.5, 1.5});
    return deed;
}

Deed CarelessPlayer::Tap(const TriedGame& game) {
    if (game.Pressable().empty()) return {.kind = Deed::Kind::Wait, .seconds = 0.5};
    // Cuts a name at its '#', so "row#3" and "row#7" are both "row". A name without one stays
    // whole.
    const auto kindOf = [](const std::string& name) { return name.substr(0, name.find('#')); };
    std::map<std::string, int> alike; // the rows of a list
    for (const Sight::Pressable& control : game.Pressable()) ++alike[kindOf(control.name)];
    std::vector<double> weights;
    double sum = 0;
    for (const Sight::Pressable& control : game.Pressable()) {
        const std::string kind = kindOf(control.name);
        const int count = presses[kind];
        // Pressing a kind lowers its weight by the square, and its rows share one weight. Ten
        // fresh rows weigh 0.1 each, as much together as one fresh button; a button pressed twice
        // weighs 1/9.
        sum += 1.0 / ((1 + count) * (1 + count) * alike[kind]);
        weights.push_back(sum);
    }
    // The weights are running sums, so the first one not below the draw is chosen. With sums 1 and
    // 1.25, a draw of 1.1 takes the second. The loop stops at the last control even if rounding
    // puts the draw above it.
    const double chosen = From(0, 1) * sum;
    std::size_t at = 0;
    while (at + 1 < weights.size() && weights[at] < chosen) ++at;
    const std::string& name = game.Pressable()[at].name;
    ++presses[kindOf(name)];
    Deed deed{.pause = OneOf({0.0, 0.05, 0.3, 1.0, 2.0}), .kind = Deed::Kind::Tap, .target = name};
    if (IsLucky(0.06f))
        deed.kind = Deed::Kind::TapTwice;
    else if (IsLucky(0.06f)) {
        deed.kind = Deed::Kind::TapTwo;
        deed.where = {From(0, 1), From(0, 1)};
    }
    return deed;
}

Deed CarelessPlayer::Mishap() {
    using Kind = Deed::Kind;
    // Draws from LinesCut up to just before Count, so the mishaps must stay together at the end of
    // the enum, with LinesCut first.
    const int first = static_cast<int>(Kind::LinesCut);
    Deed deed{.pause = From(0, 2),
              .kind = static_cast<Kind>(first + Below(static_cast<int>(Kind::Count) - first)),
              .where = {From(0, 1), From(0, 1)},
              .seconds = OneOf({0.5, 2.0, 7.0, 20.0, 40.0})};
    switch (deed.kind) {
    // Replaces the short time drawn above by an hour, a day, three days or eight days.
    case Kind::AwayForHours: deed.seconds = OneOf({3600.0, 86400.0, 3 * 86400.0, 8 * 86400.0}); break;
    case Kind::Link:
        deed.target = OneOf<const char*>({"bonus=welcome", "bonus=comeback&action=hiLo",
                                          "bonus=thanks&action=spinWheel", "bonus=comeback&action=scratcher",
                                          "roomName=ZezedaRirav&playerCount=2"});
        break;
    case Kind::Note:
        deed.target =
            OneOf<const char*>({"bonus=comeback", "bonus=thanks", "roomName=ZezedaRirav",
                                R"(action={"item": 6, "amount": 3})", "title=menu_dialog_yes",
                                R"(newRoomsOfferDescription={"playerCount": 2, "sceneType": "Hawaii"})"});
        break;
    default: break;
    }
    return deed;
}
