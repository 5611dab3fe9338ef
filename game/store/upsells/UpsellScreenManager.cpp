/*
 * Finds offers in a configured list by type and dialog, and picks the tier that covers what a
 * player lacks of a currency. One table ties a currency to its upsell type, its amount in an offer
 * and the player's balance, and the static helpers read that table. GetClosestUpsellToPurchase
 * joins both halves: it takes the balance, works out the missing amount and searches the tiers of
 * that currency. Pointers that it and TryGetUpsell return lead into upsells, so they hold only
 * until that list changes.
 */
#include "game/store/upsells/UpsellScreenManager.h"

#include "engine/scene/EnumNames.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/ui/theme/ShaderParams.h"

#include <algorithm>
#include <array>

namespace {

const EngineLog& logger = LogProvider::GetLogger("UpsellScreenManager");

// One row per currency. A new currency needs a row here, and a case in GetCurrencyImage for its
// picture.
struct Currency {
    StoreBuyableItem item;
    UpsellType upsell;
    // A pointer to the member, so that one GetCurrency serves all rows: for GoldBones it reads
    // goldBonesAmount.
    int UpsellScreen::*amount;
    std::int64_t (*owned)(const UserData& user);
};
constexpr std::array currencies = {
    Currency{StoreBuyableItem::DominoChips, UpsellType::DominoChips, &UpsellScreen::dominoChipsAmount,
             [](const UserData& user) { return static_cast<std::int64_t>(user.dominoChipsAmount); }},
    Currency{StoreBuyableItem::GoldBones, UpsellType::GoldBones, &UpsellScreen::goldBonesAmount,
             [](const UserData& user) { return std::int64_t(user.GoldBonesAmount()); }},
    Currency{StoreBuyableItem::Token, UpsellType::Tokens, &UpsellScreen::tokensAmount,
             [](const UserData& user) { return std::int64_t(user.TokensAmount()); }},
};

// Null for an item without a row, and silent about it; FindOrTell does the same but logs an error.
const Currency* Find(StoreBuyableItem item) {
    const auto found = std::ranges::find(currencies, item, &Currency::item);
    return found == currencies.end() ? nullptr : &*found;
}

const Currency* FindOrTell(StoreBuyableItem item) {
    const Currency* currency = Find(item);
    if (!currency) logger.Error("[UpsellScreenManager] - Unknown currency type!");
    return currency;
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
    f("headerColor", headerColor);
    f("textColor", textColor);
    f("currencyColor", currencyColor);
    f("mainImageShaderConfig", mainImageShaderConfig);
}

void UpsellScreenManager::Fields(FieldList& f) {
    f("upsells", upsells);
    f("chipsImage", chipsImage);
    f("bonesImage", bonesImage);
    f("tokensImage", tokensImage);
}

void UpsellScreenManager::Created() {
    // The first one created stays the instance; a later one does not replace it.
    if (!I) I = this;
}

// --- The offers

const UpsellScreen* UpsellScreenManager::TryGetUpsell(UpsellType type, UniversalDialogType dialogType) const {
    logger.Info("TryGetUpsell - {}, {}", EnumNames<UpsellType>::Of(type),
                EnumNames<UniversalDialogType>::Of(dialogType));
    // If two offers share type and dialog, the earlier in the list wins.
    const auto found = std::ranges::find_if(upsells, [=](const UpsellScreen& upsell) {
        return upsell.upsellType == type && upsell.upsellDialogType == dialogType;
    });
    return found == upsells.end() ? nullptr : &*found;
}

UpsellScreen UpsellScreenManager::GetUpsell(UpsellType type, UniversalDialogType dialogType) const {
    const UpsellScreen* found = TryGetUpsell(type, dialogType);
    return found ? *found : UpsellScreen();
}

// --- The tiers

bool UpsellScreenManager::IsLowCurrencyUpsell(UniversalDialogType type) {
    // Only dialogs listed here count as tiers. One that is left out is passed over by
    // GetClosestUpsellToPurchase, even if its currency fits.
    switch (type) {
        using enum UniversalDialogType;
    case UpsellRoomTier1:
    case UpsellRoomTier2:
    case UpsellRoomTier3:
    case UpsellRoomTier4:
    case UpsellRoomTier5:
    case UpsellRoomTier6:
    case UpsellRoomTier7:
    case UpsellRoomTier8:
    case UpsellRoomTier9:
    case UpsellRoomTier10:
    case UpsellTokensTier1:
    case UpsellGoldBonesTier1: return true;
    default: return false;
    }
}

const UpsellScreen* UpsellScreenManager::GetClosestUpsellToPurchase(int amount,
                                                                    StoreBuyableItem currencyType) const {
    const std::int64_t balance = GetProfileCurrency(currencyType);
    // Reckoned in 64 bits, as the balance is. Zero or less if the player owns enough already.
    const std::int64_t missing = amount - balance;
    logger.Info("FindClosestToPurchase {} {} {}", amount, balance, missing);

    const auto amountOf = [=](const UpsellScreen* tier) { return GetCurrency(*tier, currencyType); };
    std::vector<const UpsellScreen*> tiers;
    for (const UpsellScreen& upsell : upsells) {
        const bool isTier = IsLowCurrencyUpsell(upsell.upsellDialogType);
        if (isTier && upsell.upsellType == GetUpsellTypeByStoreItem(currencyType)) tiers.push_back(&upsell);
    }
    if (tiers.empty()) {
        logger.Error("There is no tier of {}", EnumNames<StoreBuyableItem>::Of(currencyType));
        return nullptr;
    }
    // Ascending, so that the first tier that suffices is also the smallest. With tiers of 1000,
    // 100 and 400, a price of 500 and a balance of 120, 380 are missing and the tier of 400 is
    // found. Tiers of equal amount keep their order in the list.
    std::ranges::stable_sort(tiers, {}, amountOf);
    const auto enough =
        std::ranges::find_if(tiers, [=](const UpsellScreen* tier) { return amountOf(tier) >= missing; });
    // The list is not empty here, so back() is valid: if 5000 are missing and the largest tier has
    // 1000, that one is returned.
    const UpsellScreen* closest = enough == tiers.end() ? tiers.back() : *enough;
    logger.Info("RETURN CLOSEST {} {}", closest->dominoChipsAmount,
                EnumNames<UniversalDialogType>::Of(closest->upsellDialogType));
    logger.Info("{}", amountOf(closest));
    return closest;
}

// --- The currencies

UpsellType UpsellScreenManager::GetUpsellTypeByStoreItem(StoreBuyableItem currencyType) {
    const Currency* currency = Find(currencyType);
    // An item without a row counts as DominoChips here, with no error logged.
    return currency ? currency->upsell : UpsellType::DominoChips;
}

int UpsellScreenManager::GetCurrency(const UpsellScreen& upsell, StoreBuyableItem currencyType) {
    const Currency* currency = FindOrTell(currencyType);
    return currency ? upsell.*currency->amount : 0;
}

std::int64_t UpsellScreenManager::GetProfileCurrency(StoreBuyableItem currencyType) {
    const Currency* currency = FindOrTell(currencyType);
    // Read from the user data at each call, so a purchase in between is taken into account.
    return currency ? currency->owned(Services::Get<IDataService>()->User()) : 0;
}

Ref<Picture> UpsellScreenManager::GetCurrencyImage(UpsellType type) const {
    switch (type) {
    case UpsellType::DominoChips: return chipsImage;
    case UpsellType::GoldBones: return bonesImage;
    case UpsellType::Tokens: return tokensImage;
    // The other types are no currencies and have no picture.
    default: return nullptr;
    }
}
