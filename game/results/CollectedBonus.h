#pragma once
#include "engine/scene/Routine.h"
#include "game/store/StoreBuyableItem.h"

// Shows what a live event has added to a prize, if it has. That then flies to its counter.
Routine ShowCollectedBonus(StoreBuyableItem bonus);
