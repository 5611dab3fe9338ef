#pragma once
#include "engine/scene/Routine.h"

// Finds out in which country the player is, and tells the game server.
class ILocationProvider {
public:
    virtual ~ILocationProvider() = default;
    // True if the country was found. Who does not want to know it any more stops the routine.
    virtual HandleOf<bool> TryReport() = 0;
};
