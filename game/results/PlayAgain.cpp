#include "game/results/PlayAgain.h"

#include "game/match/Level.h"

void PlayAgain::InitPlayAgain(const Callback<>& noMoneyAction, bool checkMoney, bool hasMoney) {
    if (checkMoney && !hasMoney) return noMoneyAction();
    Level::I->InitPlayAgain(false);
}
