#include "game/table/TableClasses.h"

#include "engine/scene/Classes.h"
#include "game/table/SampleTile.h"

void AddTableClasses() {
    Classes::Add<SampleTile>("SampleTile");
}
