/*
 * Starts the next match at once, or offers chips first if the money is checked and found short.
 */
#include "game/results/PlayAgain.h"

#include "game/data/IDataService.h"
#include "game/data/rooms/RoomData.h"
#include "game/services/Services.h"
#include "game/store/upsells/LowChips.h"
#include "game/table/OpenTable.h"

void PlayAgain::InitPlayAgain(const Callback<>& noMoneyAction, bool checkMoney, bool hasMoney) {
    // The table is looked up when the action runs, which may be only after chips were bought.
    const Callback<> begin([] { OpenTable::Present()->InitPlayAgain(false); });
    if (!checkMoney || hasMoney) return begin();
    BuyMoreChips(Services::Get<IDataService>()->Room().wager, noMoneyAction, begin);
}

void PlayAgain::BuyMoreChips(int wager, const Callback<>& cancelBuyAction, const Callback<>& afterBuyAction) {
    OfferChipsForNextMatch(wager, cancelBuyAction, afterBuyAction);
}
