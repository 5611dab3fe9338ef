/*
 * Registers the components of the side games under the names by which templates refer to them.
 * AddSideGamesClasses has to run before such a template is read, and a further component needs its
 * own entry here.
 */
#include "game/minigames/side/SideGamesClasses.h"

#include "engine/scene/Classes.h"
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"
#include "game/minigames/side/FreeChipsRouletteView.h"
#include "game/minigames/side/RouletteFreeChips.h"
#include "game/minigames/side/RouletteWheel.h"
#include "game/minigames/side/WonBalance.h"

void AddSideGamesClasses() {
    Classes::Add<BeforeMatchmakingSpinwheelView>("BeforeMatchmakingSpinwheelView");
    Classes::Add<FreeChipsRouletteView>("FreeChipsRouletteView");
    Classes::Add<RouletteFreeChips>("RouletteFreeChips");
    Classes::Add<RouletteFreeChipsItem>("RouletteFreeChipsItem");
    Classes::Add<RouletteItem>("RouletteItem");
    Classes::Add<RouletteWheel>("RouletteWheel");
    Classes::Add<WonBalance>("WonBalance");
}
