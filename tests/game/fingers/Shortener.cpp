/*
 * Shortens a list of deeds by playing parts of it again and keeping what still brings the fault.
 * Shorten first looks for a guilty end of the list, then LeaveOut drops smaller and smaller blocks
 * from it. Both leave the playing to FindGuilty, and no new batch begins once the patience has run
 * out.
 */
#include "tests/game/fingers/Shortener.h"

#include <algorithm>
#include <memory>

namespace {

constexpr std::size_t atOnce = 4; // games that are tried

Shortener::Deeds JoinWaits(const Shortener::Deeds& deeds) {
    Shortener::Deeds joined;
    double waited = 0;
    for (Deed deed : deeds) {
        if (deed.kind == Deed::Kind::Wait) {
            waited += deed.pause + deed.seconds;
            continue;
        }
        // A wait of 10 seconds before a tap with a pause of 0.4 becomes a pause of 10.4. Waits
        // after the last deed are dropped.
        deed.pause += std::exchange(waited, 0);
        joined.push_back(deed);
    }
    return joined;
}

}

std::optional<Shortener::Deeds> Shortener::FindGuilty(const std::vector<Deeds>& lists) const {
    for (std::size_t first = 0; first < lists.size() && !IsLate(); first += atOnce) {
        std::vector<std::unique_ptr<Trial>> trials;
        const std::size_t last = std::min(first + atOnce, lists.size());
        for (std::size_t i = first; i < last; ++i)
            trials.push_back(std::unique_ptr<Trial>(new Trial(Trial::Again(seed, lists[i], fault))));
        // Awaited in the order of the lists, so the earliest guilty list wins, not the quickest
        // game.
        for (const std::unique_ptr<Trial>& trial : trials) {
            Trial::Result result = trial->Await();
            const auto found = std::ranges::find(result.faults, fault, &Evening::Fault::kind);
            if (found == result.faults.end()) continue;
            const Deeds& list = lists[first + static_cast<std::size_t>(&trial - trials.data())];
            // Cuts off what came after the fault, and never gives more than the list that was
            // tried.
            result.deeds.resize(std::min({result.deeds.size(), found->deeds, list.size()}));
            return JoinWaits(result.deeds);
        }
    }
    return std::nullopt;
}

// Most faults come from what was done last.
std::optional<Shortener::Deeds> Shortener::Shorten(Deeds deeds) {
    deeds = JoinWaits(deeds);
    std::vector<Deeds> ends;
    // Of 30 deeds the last 6, 12 and 24 are tried, and then all of them.
    for (std::size_t count = 6; count < deeds.size(); count *= 2) {
        ends.push_back({{.kind = Deed::Kind::Wait, .seconds = 10}});
        ends.back().insert(ends.back().end(), deeds.end() - static_cast<std::ptrdiff_t>(count), deeds.end());
    }
    ends.push_back(deeds);
    const std::optional<Deeds> guilty = FindGuilty(ends);
    if (!guilty) return std::nullopt;
    return LeaveOut(*guilty);
}

Shortener::Deeds Shortener::LeaveOut(Deeds deeds) const {
    // Ten deeds begin with blocks of 5. If five are enough, blocks of 2 follow; if neither half
    // can go, blocks of 3, then 2, then 1. It ends when no single deed can be left out, or with
    // the shortest list so far when it is late.
    for (std::size_t part = std::max<std::size_t>(deeds.size() / 2, 1); !IsLate();) {
        std::vector<Deeds> lists;
        for (std::size_t begin = 0; begin < deeds.size(); begin += part) {
            Deeds rest(deeds.begin(), deeds.begin() + static_cast<std::ptrdiff_t>(begin));
            rest.insert(rest.end(),
                        deeds.begin() + static_cast<std::ptrdiff_t>(std::min(begin + part, deeds.size())),
                        deeds.end());
            lists.push_back(std::move(rest));
        }
        const std::optional<Deeds> guilty = FindGuilty(lists);
        if (guilty && guilty->size() < deeds.size()) {
            deeds = *guilty;
            part = std::min(part, std::max<std::size_t>(deeds.size() / 2, 1));
        } else if (part == 1) {
            break;
        } else {
            part = (part + 1) / 2;
        }
    }
    return deeds;
}
