#pragma once
#include "engine/scene/Routine.h"

// The bonus and the missions of a day end with it. For a game that stays open over midnight this asks for the
// new ones, as long as the game runs.
Routine FollowDays();
