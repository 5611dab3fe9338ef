/*
 * Starts and stops routines until it is disposed; from then on starting gives an empty handle and
 * stopping does nothing.
 */
#include "game/services/RoutineService.h"

#include "engine/text/Log.h"

Handle RoutineService::StartRoutine(Routine routine) {
    if (isDisposed) {
        Log::Warning("A routine was started on a disposed RoutineService");
        return {};
    }
    return Start(std::move(routine));
}

void RoutineService::TryStopRoutine(const Handle& routine) {
    if (!isDisposed) Stop(routine);
}

void RoutineService::Dispose() {
    if (isDisposed) return;
    // Set before the event, so a listener can neither start a routine nor run Dispose a second
    // time.
    isDisposed = true;
    OnDispose.Raise();
    StopAllRoutines();
}
