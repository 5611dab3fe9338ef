#pragma once
#include "engine/scene/Component.h"
#include "game/data/config/ViewConfigs.h"

class Graphic;
class Text;

// One place for the running light, and the chips that it brings there. Only the lit one is bright.
class RouletteFreeChipsItem : public Component {
public:
    int Value = 0;

    void SetupItem(const RouletteFreeChipsConfig::Item& item);
    void EnableItem() { SetLit(true); }
    void DisableItem() { SetLit(false); }

    void Fields(FieldList& f) override;

private:
    void SetLit(bool isLit);

    Ref<Text> txtValue;
    Ref<Graphic> imgForeground; // dims it
    Ref<Graphic> glow;
};
