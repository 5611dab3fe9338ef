#include "game/rewards/CollectedBonus.h"

#include "engine/scene/AsyncResult.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2118.h"
#include "game/services/Services.h"
#include "game/ui/VectorUtility.h"
#include "game/ui/windows/WindowService.h"

Routine ShowCollectedBonus() {
    IDataService& data = *Services::Get<IDataService>();
    const PW2118_HasCollectedCondition collected;
    const bool isShown = PW2118_LevelCondition(data.Player()).Condition() && collected.Condition();
    const Ref<WindowService> windows = Services::Get<WindowService>();
    if (!isShown || !windows) co_return;

    const LiveOpsData::Type bonus = collected.GetType();
    const int amount = collected.GetMainCollectionValue();
    const AsyncResult<> isClosed;
    windows->ShowEarnedLiveOpsView(bonus, amount, collected.GetAdditionalCollectionValue(), isClosed);
    co_await isClosed;
    if (Situation::PresentState() == GameState::None) co_return; // by a restart: no place is left to fly to
    const StoreBuyableItem currency =
        bonus == LiveOpsData::Type::XP ? StoreBuyableItem::Experience : StoreBuyableItem::DominoChips;
    windows->ShowFlyingCurrencyView(
        {.type = currency, .amount = amount, .position = VectorUtility::CalculateTargetPosition(currency)});
    collected.Reset();
}
