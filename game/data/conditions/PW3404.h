#pragma once
#include "game/data/conditions/AbTestCondition.h"

// A scratch card after a match that was won.
using PW3404_AbTestCondition = AbTestCondition<&RemoteConfigData::ScratcherMatchResultFlow>;
