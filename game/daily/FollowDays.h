#pragma once
#include "engine/scene/Routine.h"

// The bonus and the missions of a day end with it. For a game that stays open over midnight this asks for the
// new ones, and closes the windows that still tell of the old ones, as long as the game runs.
Routine FollowDays();
