/*
 * Presents a bonus in two steps: if both conditions hold, the routine opens a view with the stored
 * amounts, sleeps until that is closed, and then lets the main amount fly to its counter. The
 * stored values are read before the wait and reset only at the very end.
 */
#include "game/rewards/CollectedBonus.h"

#include "engine/scene/AsyncResult.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2118.h"
#include "game/services/Services.h"
#include "game/ui/VectorUtility.h"
#include "game/ui/windows/WindowService.h"

namespace {

// The player is signed out, or the game about to restart: nothing can be shown, and nothing fly anywhere.
bool IsNowhere() {
    return Situation::PresentState() == GameState::None;
}

}

Routine ShowCollectedBonus() {
    IDataService& data = *Services::Get<IDataService>();
    const PW2118_HasCollectedCondition collected;
    const bool isShown = PW2118_LevelCondition(data.Player()).Condition() && collected.Condition();
    const Ref<WindowService> windows = Services::Get<WindowService>();
    if (!isShown || !windows || IsNowhere()) co_return;

    const LiveOpsData::Type bonus = collected.GetType();
    const int amount = collected.GetMainCollectionValue();
    const AsyncResult<> isClosed;
    windows->ShowEarnedLiveOpsView(bonus, amount, collected.GetAdditionalCollectionValue(), isClosed);
    co_await isClosed;
    // The view may stay open for long, so the state is asked again. Leaving here skips the flight
    // and the Reset.
    if (IsNowhere()) co_return;
    // Every type but XP flies as chips.
    const StoreBuyableItem currency =
        bonus == LiveOpsData::Type::XP ? StoreBuyableItem::Experience : StoreBuyableItem::DominoChips;
    windows->ShowFlyingCurrencyView(
        {.type = currency, .amount = amount, .position = VectorUtility::CalculateTargetPosition(currency)});
    collected.Reset();
}
