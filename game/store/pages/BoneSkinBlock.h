#pragma once
#include "engine/draw/Color.h"
#include "game/data/goods/StoreData.h"
#include "game/store/pages/GoodsElement.h"

class Panel;
struct BoneSkinInfoData;

// A tile skin that the store sells.
class BoneSkinBlock : public GoodsElementOf<BoneSkinServerData> {
public:
    // The colour is that of the cloth on which it lies.
    void SetData(const BoneSkinInfoData& description, const BoneSkinServerData& skin, Color cloth);

    void Fields(FieldList& f) override;

private:
    Ref<Image> preview;
    Ref<Panel> field;
};
