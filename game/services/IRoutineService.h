#pragma once
#include "engine/scene/Event.h"

// Runs routines that belong to no scene.
class IRoutineService {
public:
    virtual ~IRoutineService() = default;

    // The game ends, and with it all routines.
    Event<> OnDispose;

    // An empty handle if it ended at once, or if the game is ending.
    virtual Handle StartRoutine(Routine routine) = 0;
    virtual void TryStopRoutine(const Handle& routine) = 0;
};
