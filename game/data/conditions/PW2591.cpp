#include "game/data/conditions/PW2591.h"

#include "game/data/Situation.h"
#include "game/table/MatchData.h"

bool PW2591_ShowRoundSummaryCondition::Condition() const {
    return match.RealPlayerCount() == 1 && match.gameWinnerId.empty() && !Situation::LostConnectionMain();
}

void PW2591_ShowRoundSummaryCondition::ResetPreviousRoundResults() const {
    SetPreviousRoundResults(std::vector<int>(4));
    SetRoundNumber(1);
    SetRewardValue(0);
    SetAnotherOneRound(false);
}
