#pragma once
#include "engine/scene/AsyncResult.h"
#include "game/data/DominoMatchType.h"

#include <optional>
#include <string_view>

// A match that the game begins with, for whoever works on the table: without a menu, and against bots. Online
// the server finds the other players, and who has no account gets a guest's.
struct MatchAlone {
    DominoMatchType game = DominoMatchType::AllFive;
    int players = 2;
    bool isOnline = false;

    // "all-fives-2", "draw-4", "online-2" and the like.
    static std::optional<MatchAlone> Parse(std::string_view name);

    // Goes on from the game's first scene to the table.
    static Routine Begin(MatchAlone match, AsyncResult<> hasBegun);
};
