#include "game/core/AllClasses.h"

#include "engine/draw/WorldClasses.h"
#include "engine/ui/InterfaceClasses.h"
#include "game/table/TableClasses.h"

void AddAllClasses() {
    AddInterfaceClasses();
    AddWorldClasses();
    AddTableClasses();
}
