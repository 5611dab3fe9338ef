#pragma once
#include "engine/scene/Callback.h"

// Leads from the end of a match to another one in the same room, if the player has the chips for it.
class PlayAgain {
public:
    static void InitPlayAgain(const Callback<>& noMoneyAction, bool checkMoney, bool hasMoney);
    // Shows him where chips come from. The first action comes when he has read it, the other if he has bought
    // some.
    static void BuyMoreChips(int wager, const Callback<>& cancelBuyAction, const Callback<>& afterBuyAction);
};
