#pragma once
#include "engine/scene/Callback.h"

// Leads from the end of a match to another one in the same room, if the player has the chips for it.
class PlayAgain {
public:
    static void InitPlayAgain(const Callback<>& noMoneyAction, bool checkMoney, bool hasMoney);
    // Tells him what he lacks. The action comes when he has read it.
    static void BuyMoreChips(int wager, const Callback<>& cancelBuyAction);
};
