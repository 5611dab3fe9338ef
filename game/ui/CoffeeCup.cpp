/*
 * Tells whether a cup has another visible one at the same place on the screen. Enabled cups enter
 * themselves in a list shared by all, and StandsOnAnother compares places in it.
 */
#include "game/ui/CoffeeCup.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/GroupOpacity.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <vector>

namespace {

constexpr float samePlace = 2; // pixels

// Plain pointers, so a cup has to leave in Disabled before it is gone.
std::vector<const CoffeeCup*> active;

bool IsSeen(const CoffeeCup& cup) {
    // A cup without a GroupOpacity of its own counts as seen.
    const Ref<GroupOpacity> group = cup.Object().Get<GroupOpacity>();
    return !group || group->opacity > 0;
}

glm::vec2 PlaceOf(const CoffeeCup& cup) {
    return Canvas::Of(cup.Object())->ToScreen(cup.Object().WorldPosition());
}

}

void CoffeeCup::Enabled() {
    active.push_back(this);
}

void CoffeeCup::Disabled() {
    std::erase(active, this);
}

bool CoffeeCup::StandsOnAnother() const {
    return std::ranges::any_of(active, [this](const CoffeeCup* other) {
        // Without the first test a cup would match itself at distance 0. Cups 1.5 pixels apart
        // match, those exactly 2 apart do not.
        return other != this && IsSeen(*other) && glm::distance(PlaceOf(*other), PlaceOf(*this)) < samePlace;
    });
}
