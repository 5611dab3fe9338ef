#include "game/store/UpsellScreenManager.h"

#include <algorithm>

int UpsellScreen::AmountOf(StoreBuyableItem currency) const {
    switch (currency) {
    case StoreBuyableItem::DominoChips: return dominoChipsAmount;
    case StoreBuyableItem::GoldBones: return goldBonesAmount;
    case StoreBuyableItem::Token: return tokensAmount;
    default: return 0;
    }
}

void UpsellScreen::Fields(FieldList& f) {
    f("id", id);
    f("upsellDialogType", upsellDialogType);
    f("dominoChipsAmount", dominoChipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("tokensAmount", tokensAmount);
    f("ProductId", ProductId);
}

void UpsellScreenManager::Created() {
    if (!I) I = this;
}

const UpsellScreen* UpsellScreenManager::GetUpsell(UniversalDialogType dialogType) const {
    const auto found = std::ranges::find(upsells, dialogType, &UpsellScreen::upsellDialogType);
    return found == upsells.end() ? nullptr : &*found;
}

const UpsellScreen* UpsellScreenManager::GetClosestUpsellToPurchase(int amount,
                                                                    StoreBuyableItem currencyType) const {
    const UpsellScreen* closest = nullptr;
    for (const UpsellScreen& upsell : upsells) {
        const int offered = upsell.AmountOf(currencyType);
        if (offered == 0) continue;
        const int best = closest ? closest->AmountOf(currencyType) : 0;
        const bool isCloser = best < amount ? offered > best : offered >= amount && offered < best;
        if (!closest || isCloser) closest = &upsell;
    }
    return closest;
}
