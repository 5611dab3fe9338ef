#pragma once
#include "engine/scene/Routine.h"

// Shows what the bonus of the day has added to a prize, if it has. That then flies to its counter.
Routine ShowCollectedBonus();
