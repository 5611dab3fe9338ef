#pragma once
#include "game/profile/items/ItemsBlock.h"
#include "game/profile/items/PlayerInfoBonesBlockElement.h"

// The tile skins on the player's screen.
class PlayerInfoBonesBlock : public ItemsBlock<PlayerInfoBonesBlockElement> {
public:
    void OpenShop();
    // At its tile skins. It leads back to the player's screen.
    static void OpenStore();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void ShowItems() override;
    void Connect(PlayerInfoBonesBlockElement& element) override;

private:
    void OnBoneSkinSelect(const BoneSkinInfoData& info);
};
