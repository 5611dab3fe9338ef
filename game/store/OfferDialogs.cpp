#include "game/store/OfferDialogs.h"

#include "engine/ui/Image.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/data/AmountHelper.h"
#include "game/store/BundleManager.h"
#include "game/store/UpsellScreenManager.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/texts/LocalizationService.h"

#include <array>
#include <utility>

namespace {

// How a pack of each currency is shown.
struct Pack {
    UpsellType type;
    std::string_view header;
    std::string_view picture;
    std::string_view icon;
    int UpsellScreen::*amount;
};
constexpr std::array packs = {
    Pack{UpsellType::DominoChips, "menu_dialog_upsell_domino_chips_header", "pack-chips-3", "currency-chips",
         &UpsellScreen::dominoChipsAmount},
    Pack{UpsellType::GoldBones, "menu_dialog_upsell_gold_bones_header", "pack-gold-bones-3",
         "currency-gold-bone", &UpsellScreen::goldBonesAmount},
    Pack{UpsellType::Tokens, "menu_dialog_upsell_tokens_header", "pack-tokens-3", "currency-token",
         &UpsellScreen::tokensAmount},
};

const Pack& PackOf(UpsellType type) {
    const auto found = std::ranges::find(packs, type, &Pack::type);
    return found == packs.end() ? packs.front() : *found;
}

std::string Localize(std::string_view key) {
    return LocalizationService::I->GetString(key);
}

}

void BundleDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f.Action("OnClosePress", &BundleDialog::OnClosePress);
}

void BundleDialog::OnClosePress() {
    if (!IsShown()) return;
    AnalyticsManager::CloseCurrentUpsellScreen();
    const Callback<> close = std::exchange(OnClosePressed, {});
    HideDialog();
    close();
}

void UpsellDialog::Fields(FieldList& f) {
    BundleDialog::Fields(f);
    f("mainImage", mainImage);
    f("currencyAmount", currencyAmount);
}

void UpsellDialog::Initialize(const UpsellScreen& upsell) {
    const Pack& pack = PackOf(upsell.upsellType);
    UniversalDialog::Initialize(
        {.header = Localize(pack.header), .message = Localize("label_nothing_sold_for_money")});
    mainImage->picture = Picture::Load(pack.picture);
    currencyAmount->Show(upsell.*pack.amount, pack.icon);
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

void NoAdsDialog::Initialize(const UpsellScreen& upsell) {
    const std::string chips = AmountHelper::GetText(upsell.dominoChipsAmount);
    UniversalDialog::Initialize({.header = Localize("no_disruptive_ads"),
                                 .message = LocalizationService::I->GetString("label_no_ads_chips", chips)});
}

void FirstFreeTokenDialog::Initialize(int tokens) {
    const std::string count = std::to_string(tokens);
    const LocalizationService& texts = *LocalizationService::I;
    UniversalDialog::Initialize({.header = tokens == 1 ? Localize("label_one_free_token")
                                                       : texts.GetString("label_free_tokens", count),
                                 .message = texts.GetString("label_daily_free_tokens", count)});
}
