#include "game/core/AllClasses.h"

#include "engine/draw/WorldClasses.h"
#include "engine/ui/InterfaceClasses.h"

void AddAllClasses() {
    AddInterfaceClasses();
    AddWorldClasses();
}
