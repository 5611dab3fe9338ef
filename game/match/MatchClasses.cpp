#include "game/match/MatchClasses.h"

#include "engine/scene/Classes.h"
#include "game/match/DynamicElementsScript.h"
#include "game/match/Level.h"
#include "game/match/MatchInterface.h"
#include "game/match/PlayerBehavior.h"

void AddMatchClasses() {
    Classes::Add<DynamicElementsScript>("DynamicElementsScript");
    Classes::Add<Level>("Level");
    Classes::Add<MatchInterface>("MatchInterface");
    Classes::Add<PlayerBehavior>("PlayerBehavior");
}
