/*
 * Translates a prize of the small games into the store's kind of item, and the game itself into a
 * place for the currency flow. Both are plain lookups that change nothing.
 */
#include "game/data/MiniGamesWinData.h"

StoreBuyableItem MiniGamesWinData::WinType() const {
    switch (PrizeType) {
    case MiniGamePrizeType::Chips: return StoreBuyableItem::DominoChips;
    case MiniGamePrizeType::Token: return StoreBuyableItem::Token;
    case MiniGamePrizeType::GoldBone: return StoreBuyableItem::GoldBones;
    case MiniGamePrizeType::Avatar: return StoreBuyableItem::Avatar;
    case MiniGamePrizeType::ChatPack: return StoreBuyableItem::ChatPack;
    case MiniGamePrizeType::BoneSkin: return StoreBuyableItem::BoneSkin;
    // No prize, or a value outside the list, counts as no item.
    default: return StoreBuyableItem::None;
    }
}

CurrencyFlowPlace MiniGamesWinData::GameToCurrencyFlowPlace() const {
    switch (Game) {
    case MiniGameType::HiLo: return CurrencyFlowPlace::HiLo;
    case MiniGameType::Spinwheel: return CurrencyFlowPlace::Spinwheel;
    case MiniGameType::Scratcher: return CurrencyFlowPlace::Scratcher;
    case MiniGameType::PremiumSpin: return CurrencyFlowPlace::PremiumSpin;
    // A record whose game was not set ends here, as it begins with None.
    default: return CurrencyFlowPlace::None;
    }
}
