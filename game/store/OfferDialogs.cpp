/*
 * Fills the dialog of the starter pack: the localized header and message first, then how many
 * chips, gold bones and tokens the bundle holds. The localization service and the three amount
 * views must be in place before Initialize is called.
 */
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
    // Without this call the fields of the base would not be listed.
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
