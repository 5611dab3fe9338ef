#pragma once
#include "engine/scene/Event.h"
#include "game/data/player/RingData.h"
#include "game/profile/items/PlayerInfoItemBlockElement.h"

// A ring on the player's screen. It can be pressed once he has won it.
class PlayerInfoRingsBlockElement : public PlayerInfoItemBlockElement {
public:
    Event<const RingData&> OnSelect;

    void Init(const RingData& info, bool isAvaliable, bool isActiveRing);
    void Press() override;

private:
    RingData data;
};
