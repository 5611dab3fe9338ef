#pragma once
#include "engine/scene/Component.h"

// Shows, in the image beside it, the friend whom the player challenges or who challenges him.
class FriendPortrait : public Component {
protected:
    void Enabled() override;
};
