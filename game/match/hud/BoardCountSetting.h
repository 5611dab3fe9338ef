#pragma once
#include "engine/scene/Component.h"

// Leaves out the counters that say nothing in this match: Block has no boneyard, and what the open ends add
// up to counts in All Fives alone, for players who want to see it.
class BoardCountSetting : public Component {
public:
    void ActivateBoardCount() const;
};
