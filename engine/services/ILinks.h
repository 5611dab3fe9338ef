#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"

#include <string>

// Links that lead players into the game, from a message of a friend or a page of the team.
class ILinks {
public:
    virtual ~ILinks() = default;

    Event<const std::string&> OnOpened;

    // One that leads to the same place. Empty if there will be none.
    virtual AsyncResult<std::string> Shorten(const std::string& link) = 0;
};
