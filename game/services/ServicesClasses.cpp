/*
 * Registers a data asset and a component through the same call, each under its class name.
 */
#include "game/services/ServicesClasses.h"

#include "engine/scene/Classes.h"
#include "game/services/InitServer.h"
#include "game/services/RoutineService.h"

void AddServicesClasses() {
    Classes::Add<InitServer>("InitServer");
    Classes::Add<RoutineService>("RoutineService");
}
