#include "game/net/NetClasses.h"

#include "game/net/LocationWebService.h"

void AddNetClasses() {
    Classes::Add<LocationWebService>("LocationWebService");
}
