/*
 * Fills one skin tile: the picture comes from the game's own description, the price from the
 * server, in gold bones only.
 */
#include "game/store/pages/BoneSkinBlock.h"

#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "game/data/goods/CurrencyType.h"
#include "game/scenery/BoneSkinInfo.h"

void BoneSkinBlock::Fields(FieldList& f) {
    GoodsElementOf::Fields(f);
    f("preview", preview);
    f("field", field);
}

void BoneSkinBlock::SetData(const BoneSkinInfoData& description, const BoneSkinServerData& skin,
                            Color cloth) {
    data = skin;
    preview->picture = description.Preview;
    field->style.top = cloth;
    // The cloth darkens downwards: a channel of 0.8 at the top is 0.6 at the bottom.
    field->style.bottom = cloth * 0.75f;
    SetBuyable(std::to_string(skin.priceGoldBones), CurrencyType::GoldBoneStore);
}
