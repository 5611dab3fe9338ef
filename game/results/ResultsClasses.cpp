#include "game/results/ResultsClasses.h"

#include "engine/scene/Classes.h"
#include "game/results/EffectManager.h"
#include "game/results/FlyingCurrencyTarget.h"
#include "game/results/MatchResultPlayerView.h"
#include "game/results/ResultDialogs.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/results/YouLoseText.h"

void AddResultsClasses() {
    Classes::Add<EffectManager>("EffectManager");
    Classes::Add<FlyingCurrencyTarget>("FlyingCurrencyTarget");
    Classes::Add<GratitudeRateUsDialog>("GratitudeRateUsDialog");
    Classes::Add<LeaverRewardDialog>("LeaverRewardDialog");
    Classes::Add<MatchResultPlayerView>("MatchResultPlayerView");
    Classes::Add<NextRoomDialog>("NextRoomDialog");
    Classes::Add<RateUsDialog>("RateUsDialog");
    Classes::Add<VictoryWindowPlayers>("VictoryWindowPlayers");
    Classes::Add<YouLoseText>("YouLoseText");
}
