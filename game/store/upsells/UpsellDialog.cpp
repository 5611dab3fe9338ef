/*
 * Fills a dialog about a currency that the player lacks. Initialize takes the kind from the offer,
 * looks it up in a small table and writes header, pictures, amounts and colors into whichever
 * parts the view has. ShowPrice adds the price afterwards and relies on the kind that Initialize
 * has stored.
 */
#include "game/store/upsells/UpsellDialog.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/theme/ShaderParams.h"

#include <algorithm>
#include <array>

namespace {

// Ties a kind of offer to the item whose amounts are read, the key of its header and the picture
// of its tray.
struct Currency {
    UpsellType type;
    StoreBuyableItem item;
    std::string_view header;
    std::string_view tray;
};
constexpr std::array currencies = {
    Currency{UpsellType::DominoChips, StoreBuyableItem::DominoChips, "menu_dialog_upsell_domino_chips_header",
             "pack-chips-1"},
    Currency{UpsellType::GoldBones, StoreBuyableItem::GoldBones, "menu_dialog_upsell_gold_bones_header",
             "pack-gold-bones-1"},
    Currency{UpsellType::Tokens, StoreBuyableItem::Token, "menu_dialog_upsell_tokens_header",
             "pack-tokens-1"},
};

// Null for a kind that is not in the table, which callers have to check.
const Currency* Find(UpsellType type) {
    const auto found = std::ranges::find(currencies, type, &Currency::type);
    return found == currencies.end() ? nullptr : &*found;
}

void Paint(const Ref<Text>& text, Color color) {
    if (text) text->color = color;
}

}

void UpsellDialog::Fields(FieldList& f) {
    BundleDialog::Fields(f);
    f("mainImage", mainImage);
    f("currency", currency);
    f("currencyAmount", currencyAmount);
    f("bonus", bonus);
    f("leftText", leftText);
    f("rightText", rightText);
    f("tray", tray);
    f("ways", ways);
    f("needed", needed);
    f("owned", owned);
}

void UpsellDialog::Initialize(const UpsellScreen& upsellData) {
    const LocalizationService& texts = *LocalizationService::I;
    lacking = upsellData.upsellType;
    // For an unknown kind the header is empty and the amount 0, while the tray and the player's
    // own amount stay as they are in the view.
    const Currency* known = Find(lacking);
    UniversalDialog::Initialize({.header = known ? texts.GetString(known->header) : ""});

    if (mainImage && upsellData.mainImageShaderConfig)
        upsellData.mainImageShaderConfig->SetModifiedInstance(*mainImage);
    const Ref<Picture> icon = UpsellScreenManager::I->GetCurrencyImage(lacking);
    if (currency) currency->picture = icon;
    if (currencyAmount) {
        const int amount = known ? UpsellScreenManager::GetCurrency(upsellData, known->item) : 0;
        currencyAmount->text = AmountHelper::GetFullText(amount);
    }
    const int discount = upsellData.discount;
    // A discount of 0 or less gives an empty text in place of one with a number.
    ShowText(bonus, discount > 0 ? texts.GetString(BonusTextLocalizationKey(), discount) : "");

    Paint(header, upsellData.headerColor);
    Paint(leftText, upsellData.textColor);
    Paint(rightText, upsellData.textColor);
    Paint(currencyAmount, upsellData.currencyColor);

    if (tray && known) tray->picture = Picture::Load(known->tray);
    if (owned && known) {
        owned->Show(UpsellScreenManager::GetProfileCurrency(known->item), icon);
        owned->Object().SetActive(true); // also if he has nothing
    }
    // The number of the kind is used as the position, so the order of ways has to follow the
    // values of UpsellType. A value beyond the list hides them all.
    for (std::size_t i = 0; i < ways.size(); ++i) ways[i]->SetActive(i == static_cast<std::size_t>(lacking));
}

void UpsellDialog::ShowPrice(int price) {
    // Has to come after Initialize, or the picture would be that of the default kind.
    if (needed) needed->Show(price, UpsellScreenManager::I->GetCurrencyImage(lacking));
}
