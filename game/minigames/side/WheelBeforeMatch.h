#pragma once
#include "engine/scene/Routine.h"

// Offers the small wheel to whoever is about to begin a match, if it is time for it again. Whether it has
// brought something: it then stands for the match's ad.
RoutineOf<bool> TurnWheelBeforeMatch();
