#pragma once
#include "game/data/conditions/AbTestCondition.h"

// The server gives beginners easier opponents.
using PW1823_AbTestCondition = NewUsersAbTestCondition<&RemoteConfigData::BeginnersLuckFlow, 45>;
