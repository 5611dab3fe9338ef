#pragma once
#include "engine/scene/Routine.h"

// Tells a player who comes to a game of luck of his free token: how it works when he has the first one, and
// that there is a new one once a day.
Routine ShowFreeTokenNotices();
