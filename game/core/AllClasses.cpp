#include "game/core/AllClasses.h"

#include "engine/draw/WorldClasses.h"
#include "engine/scene/Classes.h"
#include "engine/ui/InterfaceClasses.h"
#include "game/core/LongTexts.h"
#include "game/table/TableClasses.h"

void AddAllClasses() {
    AddInterfaceClasses();
    AddWorldClasses();
    Classes::Add<LongTexts>("LongTexts");
    AddTableClasses();
}
