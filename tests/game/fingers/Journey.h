#pragma once
#include "tests/game/fingers/Evening.h"

#include <optional>
#include <string_view>
#include <vector>

// A way that two friends go together, told by the controls that each of them presses on it.
struct Journey {
    std::string_view name;
    double begin; // seconds since the games have started
    double end;
    // The ends of their names. Of what can be pressed, the first one here is.
    std::vector<std::string_view> ways[2];

    static const std::vector<Journey>& All();
    static const Journey* Find(std::string_view name);

    // What this player does next, if anything. He looks at everything for a moment, and waits longer before
    // he answers what he is asked on the way. In the menu he tries all that there is before he gives up.
    std::optional<Deed> Next(int player, const Evening& evening) const;
};
