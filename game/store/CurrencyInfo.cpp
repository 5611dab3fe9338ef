/*
 * Finds the picture of a currency by going through a list and taking the first entry of that type.
 * Prizes are first turned into their currency and then looked up the same way. The first component
 * created becomes the shared I.
 */
#include "game/store/CurrencyInfo.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"

#include <algorithm>

void CurrencyData::Fields(FieldList& f) {
    f("type", type);
    f("sprite", sprite);
}

void CurrencyInfo::Created() {
    if (!I) {
        I = this;
        return;
    }
    Log::Error("Cannot have multiple instance");
    Object().Destroy();
}

Ref<Picture> CurrencyInfo::GetIcon(CurrencyType type) const {
    const auto found = std::ranges::find(currencies, type, &CurrencyData::type);
    // Null if the list has no entry for this type, so callers must allow for it.
    return found == currencies.end() ? nullptr : found->sprite;
}

Ref<Picture> CurrencyInfo::GetIcon(MiniGamePrizeType type) const {
    switch (type) {
    case MiniGamePrizeType::Chips: return GetIcon(CurrencyType::DominoChips);
    case MiniGamePrizeType::GoldBone: return GetIcon(CurrencyType::GoldBone);
    case MiniGamePrizeType::Token: return GetIcon(CurrencyType::Token);
    default: break;
    }
    Log::Error("Hase no data for {}", EnumNames<MiniGamePrizeType>::Of(type));
    return nullptr;
}
