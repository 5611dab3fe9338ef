/*
 * Finds offers in the list upsells, either by their type and dialog or by how well their amount
 * covers what a player lacks. Both searches return pointers into that list, so they hold only as
 * long as it is not changed.
 */
#include "game/store/UpsellScreenManager.h"

#include "engine/scene/EnumNames.h"
#include "game/data/LogProvider.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("UpsellScreenManager");

}

int UpsellScreen::AmountOf(StoreBuyableItem currency) const {
    switch (currency) {
    case StoreBuyableItem::DominoChips: return dominoChipsAmount;
    case StoreBuyableItem::GoldBones: return goldBonesAmount;
    case StoreBuyableItem::Token: return tokensAmount;
    // Other currencies count as not offered, which makes GetClosestUpsellToPurchase pass over the
    // pack.
    default: return 0;
    }
}

void UpsellScreen::Fields(FieldList& f) {
    f("id", id);
    f("upsellType", upsellType);
    f("upsellDialogType", upsellDialogType);
    f("dominoChipsAmount", dominoChipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("tokensAmount", tokensAmount);
    f("ProductId", ProductId);
    f("discount", discount);
}

void UpsellScreenManager::Created() {
    // The first instance stays the shared one; a later one does not replace it.
    if (!I) I = this;
}

const UpsellScreen* UpsellScreenManager::TryGetUpsell(UpsellType type, UniversalDialogType dialogType) const {
    logger.Info("TryGetUpsell - {}, {}", EnumNames<UpsellType>::Of(type),
                EnumNames<UniversalDialogType>::Of(dialogType));
    const auto found = std::ranges::find_if(upsells, [=](const UpsellScreen& upsell) {
        return upsell.upsellType == type && upsell.upsellDialogType == dialogType;
    });
    // If several offers match, the first in the list wins.
    return found == upsells.end() ? nullptr : &*found;
}

const UpsellScreen* UpsellScreenManager::GetClosestUpsellToPurchase(int amount,
                                                                    StoreBuyableItem currencyType) const {
    const UpsellScreen* closest = nullptr;
    for (const UpsellScreen& upsell : upsells) {
        const int offered = upsell.AmountOf(currencyType);
        if (offered == 0) continue;
        const int best = closest ? closest->AmountOf(currencyType) : 0;
        // While the best pack is too small, any larger one is better; once it suffices, only a
        // smaller one that still suffices is. With packs of 100, 500 and 1000 and a need of 300,
        // 100 is taken first, then 500, and 1000 is refused. For a need of 2000 it ends at 1000.
        // The order of the list matters only between equal amounts, where the earlier pack stays.
        const bool isCloser = best < amount ? offered > best : offered >= amount && offered < best;
        if (!closest || isCloser) closest = &upsell;
    }
    return closest;
}
