/*
 * Enters the components of the results, opinion and round screens into the class registry, under
 * the names by which templates ask for them. This has to happen before a template that uses one of
 * them is loaded.
 */
#include "game/results/ResultsClasses.h"

#include "engine/scene/Classes.h"
#include "game/results/EarnedXpView.h"
#include "game/results/LeaverRewardDialog.h"
#include "game/results/MatchResultPlayerView.h"
#include "game/results/VictoryButton.h"
#include "game/results/VictoryRewardButton.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/results/YouLoseText.h"
#include "game/results/opinion/RateUsCall.h"
#include "game/results/opinion/RateUsDialog.h"
#include "game/results/opinion/RateUsView.h"
#include "game/results/opinion/SetReasonRateUs.h"
#include "game/results/opinion/SetVoteRateUs.h"
#include "game/results/rounds/InterRoundSpinGame.h"
#include "game/results/rounds/RoundSummarySeat.h"
#include "game/results/rounds/RoundSummaryView.h"

// The string is what a template refers to; here it equals the class name throughout. Renaming a
// class does not change the string, and changing the string breaks the templates that use it. A
// new component needs its header above and a line here.
void AddResultsClasses() {
    Classes::Add<EarnedXpView>("EarnedXpView");
    Classes::Add<GratitudeRateUsDialog>("GratitudeRateUsDialog");
    Classes::Add<InterRoundSpinGame>("InterRoundSpinGame");
    Classes::Add<LeaverRewardDialog>("LeaverRewardDialog");
    Classes::Add<MatchResultPlayerView>("MatchResultPlayerView");
    Classes::Add<RateUsCall>("RateUsCall");
    Classes::Add<RateUsDialog>("RateUsDialog");
    Classes::Add<RateUsView>("RateUsView");
    Classes::Add<RoundSummarySeat>("RoundSummarySeat");
    Classes::Add<RoundSummaryView>("RoundSummaryView");
    Classes::Add<SetReasonRateUs>("SetReasonRateUs");
    Classes::Add<SetVoteRateUs>("SetVoteRateUs");
    Classes::Add<VictoryButton>("VictoryButton");
    Classes::Add<VictoryRewardButton>("VictoryRewardButton");
    Classes::Add<VictoryWindowPlayers>("VictoryWindowPlayers");
    Classes::Add<YouLoseText>("YouLoseText");
}
