/*
 * Fills the starter pack's dialog with the amounts of chips, gold bones and tokens in the bundle.
 * Initialize also calls SetStarterPackTimer, as StarterPackButton does, so the dialog doesn't
 * depend on that button having been there first.
 */
#include "game/store/offers/StarterBundle.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/services/Services.h"
#include "game/store/offers/BundleManager.h"
#include "game/ui/dialogs/AmountView.h"

void StarterBundle::Fields(FieldList& f) {
    BundleDialog::Fields(f);
    f("dominoChipsAmount", dominoChipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("tokensAmount", tokensAmount);
    f("extraTitle", extraTitle);
}

void StarterBundle::Initialize(const StoreBundle& bundleData) {
    Services::Get<IDataService>()->Promotions().SetStarterPackTimer();
    dominoChipsAmount->Show(bundleData.AmountOf(StoreBuyableItem::DominoChips));
    goldBonesAmount->Show(bundleData.AmountOf(StoreBuyableItem::GoldBones));
    tokensAmount->Show(bundleData.AmountOf(StoreBuyableItem::Token));
    // Fixed text on two lines, whatever the bundle holds.
    extraTitle->text = "2X\nBonus";
}
