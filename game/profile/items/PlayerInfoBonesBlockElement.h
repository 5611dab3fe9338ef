#pragma once
#include "engine/scene/Event.h"
#include "game/profile/items/PlayerInfoItemBlockElement.h"
#include "game/scenery/BoneSkinInfo.h"

// A tile skin on the player's screen. One that he does not own leads to the store, if he wants to.
class PlayerInfoBonesBlockElement : public PlayerInfoItemBlockElement {
public:
    Event<const BoneSkinInfoData&> OnSelect;

    void Init(const BoneSkinInfoData& info, bool isAvaliable, bool isActiveSkin);
    void Press() override;
    void BuySkin();

private:
    BoneSkinInfoData data;
    bool isBoneSkinAvailable = false;
};
