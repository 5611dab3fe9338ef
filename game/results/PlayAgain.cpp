#include "game/results/PlayAgain.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/RoomData.h"
#include "game/match/Level.h"
#include "game/net/NetworkService.h"
#include "game/store/LowChips.h"
#include "game/ui/DialogManager.h"

namespace {

Routine GoOnWhenRead(Callback<> action) {
    co_await While([] {
        return DialogManager::Instance &&
               DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::WarningNotEnoughMoneyForGame);
    });
    action();
}

}

void PlayAgain::InitPlayAgain(const Callback<>& noMoneyAction, bool checkMoney, bool hasMoney) {
    if (checkMoney && !hasMoney)
        return BuyMoreChips(Services::Get<IDataService>()->Room().wager, noMoneyAction);
    Level::I->InitPlayAgain(false);
}

void PlayAgain::BuyMoreChips(int wager, const Callback<>& cancelBuyAction) {
    TellOfWager(wager);
    Services::Get<NetworkService>()->Start(GoOnWhenRead(cancelBuyAction));
}
