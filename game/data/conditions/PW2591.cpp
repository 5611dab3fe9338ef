/*
 * Answers from the match in hand whether the summary comes and whether the player won the round,
 * and sets the stored values back for a new match.
 */
#include "game/data/conditions/PW2591.h"

#include "game/data/Situation.h"
#include "game/table/MatchData.h"

#include <algorithm>

bool PW2591_ShowRoundSummaryCondition::Condition() const {
    return match.RealPlayerCount() == 1 && match.gameWinnerId.empty() && !Situation::LostConnectionMain();
}

bool PW2591_ShowRoundSummaryCondition::IsWonByPlayer() const {
    const SimplePlayerInfo& me = match.players.at(static_cast<std::size_t>(match.myPlayerIndex));
    const int most = std::ranges::max(match.players, {}, &SimplePlayerInfo::roundPoints).roundPoints;
    if (me.roundPoints < most) return false;
    // With 40, 40, 10 and 0 points the top is shared, so roundWinnerId decides between the two
    // with 40.
    return std::ranges::count(match.players, most, &SimplePlayerInfo::roundPoints) == 1 ||
           match.roundWinnerId == me.Id;
}

void PW2591_ShowRoundSummaryCondition::ResetPreviousRoundResults() const {
    SetPreviousRoundResults(std::vector<int>(4));
    SetRoundNumber(1);
    SetRewardValue(0);
    SetAnotherOneRound(false);
}
