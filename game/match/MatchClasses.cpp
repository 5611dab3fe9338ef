#include "game/match/MatchClasses.h"

#include "engine/scene/Classes.h"
#include "game/match/DynamicElementsScript.h"
#include "game/match/Level.h"
#include "game/match/PlayerBehavior.h"

void AddMatchClasses() {
    Classes::Add<DynamicElementsScript>("DynamicElementsScript");
    Classes::Add<Level>("Level");
    Classes::Add<PlayerBehavior>("PlayerBehavior");
}
