#pragma once
#include "engine/scene/Component.h"

// Marks a room whose match begins with a whole video.
class RewardedIndicator : public Component {
public:
    void ShowFor(int wager);

private:
    static bool ShouldBeHidden(int wager);
};
