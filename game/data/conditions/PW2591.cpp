#include "game/data/conditions/PW2591.h"

#include "game/data/Situation.h"
#include "game/table/MatchData.h"

#include <algorithm>

bool PW2591_ShowRoundSummaryCondition::Condition() const {
    return match.RealPlayerCount() == 1 && match.gameWinnerId.empty() && !Situation::LostConnectionMain();
}

bool PW2591_ShowRoundSummaryCondition::IsWonByPlayer(const std::vector<int>& gains) const {
    const auto seat = static_cast<std::size_t>(match.myPlayerIndex);
    const int most = std::ranges::max(gains);
    if (gains.at(seat) < most) return false;
    return std::ranges::count(gains, most) == 1 || match.roundWinnerId == match.players.at(seat).Id;
}

void PW2591_ShowRoundSummaryCondition::ResetPreviousRoundResults() const {
    SetPreviousRoundResults(std::vector<int>(4));
    SetRoundNumber(1);
    SetRewardValue(0);
    SetAnotherOneRound(false);
}
