#include "game/diagnostics/DiagnosticsClasses.h"

#include "engine/scene/Classes.h"
#include "game/diagnostics/DeveloperKey.h"

void AddDiagnosticsClasses() {
    Classes::Add<DeveloperKey>("DeveloperKey");
}
