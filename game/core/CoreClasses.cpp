/*
 * Registers the classes of game/core, each under a name given as text. AddAllClasses calls it
 * along with the other parts.
 */
#include "game/core/CoreClasses.h"

#include "engine/scene/Classes.h"
#include "game/core/AppRestarter.h"
#include "game/core/GameBootstrapper.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/LongTexts.h"
#include "game/core/MainManager.h"
#include "game/core/StartupJobsCleaner.h"
#include "game/core/VersionManager.h"
#include "game/core/states/ForceUpdateView.h"

void AddCoreClasses() {
    // Templates and data assets use the text, not the C++ name, so renaming a class here means
    // changing them too.
    Classes::Add<AppRestarter>("AppRestarter");
    Classes::Add<ForceUpdateView>("ForceUpdateView");
    Classes::Add<GameBootstrapper>("GameBootstrapper");
    Classes::Add<LoadingCoverService>("LoadingCoverService");
    Classes::Add<LongTexts>("LongTexts");
    Classes::Add<MainManager>("MainManager");
    Classes::Add<StartupJobsCleaner>("StartupJobsCleaner");
    Classes::Add<VersionManager>("VersionManager");
}
