/*
 * Gives the deeds of a walk one by one: a journey for all friends, disturbed once at a given
 * moment. Next follows the journey until then, returns the mishap, and goes on with the journey
 * until IsOver finds all well or something wrong. A rest comes before the end.
 */
#include "tests/game/fingers/Walk.h"

#include "engine/scene/Clock.h"

#include <algorithm>

namespace {

constexpr double step = 0.1;
constexpr double aftermath = 15;    // in which all has to stay well
constexpr double longestCase = 240; // after the mishap
constexpr double pace = 6;          // at least one turn is over in that time
constexpr double rest = 15;         // the longest spin of the wheel, and its prize is counted

}

const std::vector<Walk::Mishap>& Walk::Mishaps() {
    using Kind = Deed::Kind;
    // Lives as long as the program, so a walk can keep a pointer into it.
    static const std::vector<Mishap> all = {
        {"menu-cut", {.kind = Kind::Cut, .target = "menu"}},
        {"table-cut", {.kind = Kind::Cut, .target = "table"}},
        {"cut", {.kind = Kind::Cut}},
        {"gone-3", {.kind = Kind::Cut, .seconds = 3}},
        {"gone-8", {.kind = Kind::Cut, .seconds = 8}},
        {"silent-3", {.kind = Kind::Silence, .seconds = 3}},
        {"silent-12", {.kind = Kind::Silence, .seconds = 12}},
        {"menu-silent", {.kind = Kind::Silence, .seconds = 12, .target = "menu"}},
        {"table-silent", {.kind = Kind::Silence, .seconds = 12, .target = "table"}},
        {"network", {.kind = Kind::Network}},
        {"killed", {.kind = Kind::Killed}},
        {"closed", {.kind = Kind::Killed, .seconds = 100}},
        {"asleep-5", {.kind = Kind::Asleep, .seconds = 5}},
        {"asleep-18", {.kind = Kind::Asleep, .seconds = 18}},
        {"back", {.kind = Kind::Back}},
        {"elsewhere", {.kind = Kind::Elsewhere, .seconds = 5}},
        {"restart", {.kind = Kind::Restart, .seconds = 3}},
        {"maintenance", {.kind = Kind::Maintenance, .seconds = 10}},
    };
    return all;
}

Walk::Walk(const Journey& journey, double moment, std::string_view name) : journey(journey), moment(moment) {
    const auto found = std::ranges::find(Mishaps(), name, &Mishap::name);
    // An unknown name leaves no mishap, and the walk then ends at the moment itself.
    if (found != Mishaps().end()) mishap = &*found;
}

std::optional<Deed> Walk::Next(const Evening& evening) {
    // An end of 0 means that the mishap is still to come. Half a step allows for rounding: for 12,
    // 11.96 is late enough.
    if (end == 0 && Clock::RealTime() >= moment - step / 2) {
        if (!mishap) return std::nullopt;
        end = Clock::RealTime() + mishap->deed.seconds;
        return mishap->deed;
    }
    if (end > 0 && IsOver(evening)) {
        // The first time it is over brings the rest, the next time the end.
        if (std::exchange(hasRested, true)) return std::nullopt;
        return Deed{.kind = Deed::Kind::Rest, .seconds = rest};
    }
    for (int i = 0; i < Evening::friends; ++i) {
        // Goes on after the friend who was asked last, so that a busy one does not keep the others
        // waiting.
        const int player = next++ % Evening::friends;
        if (const auto deed = journey.Next(player, evening)) return deed;
    }
    return Deed{.seconds = step};
}

// If the mishap ends at 20, a fault ends the walk at once, and 260 is the limit. Otherwise it
// lasts until 35 at least, and each friend must have been at ease within the last 6 seconds: at
// 40, one last at ease at 33 holds it up.
bool Walk::IsOver(const Evening& evening) const {
    const double now = Clock::RealTime();
    if (now > end + longestCase || !evening.faults.empty()) return true;
    if (now < end + aftermath) return false;
    for (int player = 0; player < Evening::friends; ++player) {
        if (evening.LastEase(player) < now - pace) return false;
    }
    return true;
}
