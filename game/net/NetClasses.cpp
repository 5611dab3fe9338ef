/*
 * Registers the location service's settings under their class name.
 */
#include "game/net/NetClasses.h"

#include "game/net/location/LocationWebService.h"

void AddNetClasses() {
    Classes::Add<LocationWebService>("LocationWebService");
}
