#include "game/results/ResultsClasses.h"

#include "engine/scene/Classes.h"
#include "game/results/EffectManager.h"
#include "game/results/FlyingCurrencyTarget.h"

void AddResultsClasses() {
    Classes::Add<EffectManager>("EffectManager");
    Classes::Add<FlyingCurrencyTarget>("FlyingCurrencyTarget");
}
