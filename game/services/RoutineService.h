/*
 * Runs routines on a component, so they last as long as its object unless Dispose ends them
 * sooner.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/services/IRoutineService.h"

class RoutineService : public Component, public IRoutineService {
public:
    Handle StartRoutine(Routine routine) override;
    void TryStopRoutine(const Handle& routine) override;
    void Dispose();

protected:
    /* An earlier Dispose does no harm: the flag makes this one return at once. */
    void Destroyed() override { Dispose(); }

private:
    bool isDisposed = false;
};
