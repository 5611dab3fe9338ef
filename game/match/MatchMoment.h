#pragma once
#include "engine/scene/AsyncResult.h"

#include <string_view>

// A moment of a match that can be looked at in a picture, when all that belongs to it is there.
struct MatchMoment {
    std::string_view name;
    bool (*hasBegun)();
    float seconds; // until it is at its fullest
    bool needsServer = false;

    static const MatchMoment* Find(std::string_view name);

    // Match after match until it comes.
    static Routine Await(const MatchMoment* moment, AsyncResult<> hasCome);
};
