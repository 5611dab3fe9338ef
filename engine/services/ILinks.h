#pragma once
#include "engine/scene/Event.h"

#include <string>

// Links that lead players into the game, from a message of a friend or a page of the team.
class ILinks {
public:
    virtual ~ILinks() = default;

    Event<const std::string&> OnOpened;
};
