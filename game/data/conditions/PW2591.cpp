#include "game/data/conditions/PW2591.h"

#include "game/core/MainManager.h"
#include "game/table/MatchData.h"

bool PW2591_ShowRoundSummaryCondition::Condition() const {
    const Ref<MainManager> hub = MainManager::I;
    const bool isConnectionLost = hub && hub->LostConnectionMain();
    return match.RealPlayerCount() == 1 && match.gameWinnerId.empty() && !isConnectionLost;
}

void PW2591_ShowRoundSummaryCondition::ResetPreviousRoundResults() const {
    SetPreviousRoundResults(std::vector<int>(4));
    SetRoundNumber(1);
    SetRewardValue(0);
    SetAnotherOneRound(false);
}
