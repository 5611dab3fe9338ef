/*
 * Fills one segment of the wheel from its prize: picture, amount and, for gold bones and tokens,
 * the currency's name. Setup has to run before Item and Icon are of use, as they hand back what it
 * stored.
 */
#include "game/minigames/side/RouletteItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizedUIText.h"

void RouletteItem::Fields(FieldList& f) {
    f("imgChip", imgChip);
    f("imgGoldbone", imgGoldbone);
    f("imgToken", imgToken);
    f("imgPrize", imgPrize);
    f("txtPrize", txtPrize);
    f("currency", currency);
}

void RouletteItem::Setup(const Prize& newItem) {
    item = newItem;
    // Exactly 1 takes the singular name; 0 and 2 take the plural.
    const bool isOne = item.amount == 1;
    std::string_view name;
    switch (item.type) {
    case StoreBuyableItem::GoldBones:
        imgPrize->picture = imgGoldbone;
        name = isOne ? "menu_currency_gold_bone_singular" : "menu_currency_gold_bone_plural";
        break;
    case StoreBuyableItem::DominoChips: imgPrize->picture = imgChip; break;
    case StoreBuyableItem::Token:
        imgPrize->picture = imgToken;
        name = isOne ? "menu_mini_game_token_singular" : "menu_mini_game_token_plural";
        break;
    default: break;
    }
    txtPrize->Print("{}", item.amount);
    // Without a name the label is hidden, so chips and types not handled above show their amount
    // alone.
    currency->Object().SetActive(!name.empty());
    currency->ReinitializeLocalization(std::string(name));
}

Ref<Picture> RouletteItem::Icon() const {
    return imgPrize->picture;
}
