#pragma once
#include "game/data/MiniGamesData.h"
#include "game/data/goods/CurrencyFlowPlace.h"
#include "game/data/goods/StoreBuyableItem.h"

#include <cstdint>

enum class TokenType : std::uint8_t { Free, Purchased, Ads };
enum class MiniGamePrizeType : std::uint8_t { Chips, None, Token, GoldBone, Avatar, ChatPack, BoneSkin };

// What the window of such a game shows.
enum class ScratcherWindowType : std::uint8_t {
    Win,
    Lose,
    Tips,
    BuyToken,
    PlayAgain,
    Game,
    PremiumSpin,
    PremiumGame,
    PremiumWin,
    PremiumWatchAd
};

// What was won in one of the small games, and with what kind of token it was played.
struct MiniGamesWinData {
    MiniGameType Game = MiniGameType::None;
    TokenType UsedToken = TokenType::Free;
    MiniGamePrizeType PrizeType = MiniGamePrizeType::None;
    int WinAmount = 0;

    StoreBuyableItem WinType() const;
    CurrencyFlowPlace GameToCurrencyFlowPlace() const;
};
