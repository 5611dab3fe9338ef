#include "game/store/OfferDialogs.h"

#include "game/store/BundleManager.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

std::string Localize(std::string_view key) {
    return LocalizationService::I->GetString(key);
}

}

void StarterBundle::Fields(FieldList& f) {
    BundleDialog::Fields(f);
    f("dominoChipsAmount", dominoChipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("tokensAmount", tokensAmount);
}

void StarterBundle::Initialize(const StoreBundle& bundle) {
    UniversalDialog::Initialize(
        {.header = Localize("label_starter_pack"), .message = Localize("label_nothing_sold_for_money")});
    dominoChipsAmount->Show(bundle.AmountOf(StoreBuyableItem::DominoChips));
    goldBonesAmount->Show(bundle.AmountOf(StoreBuyableItem::GoldBones));
    tokensAmount->Show(bundle.AmountOf(StoreBuyableItem::Token));
}

void FirstFreeTokenDialog::Initialize(int tokens) {
    const std::string count = std::to_string(tokens);
    const LocalizationService& texts = *LocalizationService::I;
    UniversalDialog::Initialize({.header = tokens == 1 ? Localize("label_one_free_token")
                                                       : texts.GetString("label_free_tokens", count),
                                 .message = texts.GetString("label_daily_free_tokens", count)});
}
