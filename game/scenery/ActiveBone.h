#pragma once
#include "engine/scene/Component.h"

class PlayerData;

// Gives the tiles the look that the player has chosen, also when he chooses another.
class ActiveBone : public Component {
protected:
    void Created() override;

private:
    void Init(const PlayerData& player);
};
