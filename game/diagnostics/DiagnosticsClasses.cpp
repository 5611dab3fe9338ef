#include "game/diagnostics/DiagnosticsClasses.h"

#include "engine/scene/Classes.h"
#include "game/diagnostics/DeveloperKey.h"
#include "game/diagnostics/DialogsWorkshop.h"

void AddDiagnosticsClasses() {
    Classes::Add<DeveloperKey>("DeveloperKey");
    Classes::Add<DialogsWorkshop>("DialogsWorkshop");
}
