/*
 * Enters the classes that make up the reward effects into the engine's table, each under a string
 * equal to its C++ name. As templates find them by that string, this has to run before such a
 * template is loaded.
 */
#include "game/rewards/RewardsClasses.h"

#include "engine/scene/Classes.h"
#include "game/rewards/EffectManager.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/rewards/FlyingCurrencyView.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/rewards/MovingCurrencyElement.h"
#include "game/rewards/RewardManager.h"
#include "game/rewards/ShowEffect.h"

void AddRewardsClasses() {
    Classes::Add<EffectManager>("EffectManager");
    Classes::Add<FlyingCurrencyTarget>("FlyingCurrencyTarget");
    Classes::Add<FlyingCurrencyView>("FlyingCurrencyView");
    Classes::Add<MovingCurrencyContainer>("MovingCurrencyContainer");
    Classes::Add<MovingCurrencyElement>("MovingCurrencyElement");
    Classes::Add<RewardManager>("RewardManager");
    // Its base ShowEffect has no entry, as the controller asks its template for this class.
    Classes::Add<ShowBigCurrencyEffect>("ShowBigCurrencyEffect");
    Classes::Add<ShowBigCurrencyEffectController>("ShowBigCurrencyEffectController");
    // A data asset, not a component like the others.
    Classes::Add<ShowEffectParams>("ShowEffectParams");
}
