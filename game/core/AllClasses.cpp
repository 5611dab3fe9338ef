#include "game/core/AllClasses.h"

#include "engine/draw/WorldClasses.h"
#include "engine/scene/Classes.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/InterfaceClasses.h"
#include "game/core/LongTexts.h"
#include "game/table/TableClasses.h"

void AddAllClasses() {
    AddInterfaceClasses();
    AddWorldClasses();
    Classes::Add<SoundSource>("SoundSource");
    Classes::Add<LongTexts>("LongTexts");
    AddTableClasses();
}
