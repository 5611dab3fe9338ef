#pragma once
#include "engine/draw/Picture.h"
#include "game/data/config/ViewConfigs.h"

class Image;
class LocalizedUIText;
class Text;

// What one segment of the small wheel brings.
class RouletteItem : public Component {
public:
    using Prize = BeforeMatchmakingSpinwheelViewConfig::Item;

    void Setup(const Prize& newItem);
    const Prize& Item() const { return item; }
    Ref<Picture> Icon() const;

    void Fields(FieldList& f) override;

private:
    Ref<Picture> imgChip;
    Ref<Picture> imgGoldbone;
    Ref<Picture> imgToken;
    Ref<Image> imgPrize;
    Ref<Text> txtPrize;
    Ref<LocalizedUIText> currency; // its name; chips go without
    Prize item;
};
