/*
 * Shows the wheel before a match if there is a connection and both conditions hold, and otherwise
 * returns false at once. It then waits for the window's result or a lost connection, closes the
 * window if it is still there, and returns the result's value.
 */
#include "game/minigames/side/WheelBeforeMatch.h"

#include "engine/scene/AsyncResult.h"
#include "engine/scene/Scenes.h"
#include "game/ads/AdManagerBase.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2854.h"
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

namespace {

// He sees a video to its end.
bool IsCutOff() {
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    // With no ad manager, the lost connection alone decides.
    return Situation::LostConnectionMain() && !(ads && ads->isAdServiceRunning);
}

}

RoutineOf<bool> TurnWheelBeforeMatch() {
    const RemoteConfigData& config = Services::Get<IDataService>()->RemoteConfig();
    if (Situation::LostConnectionMain() || !PW2854_AbTestCondition(config).Condition() ||
        !PW2854_MatchMakingCountCondition(config).Condition()) {
        co_return false;
    }
    const AsyncResult<bool> hasWon;
    Services::Get<WindowService>()->ShowBeforeMatchmakingSpinwheelView(hasWon);
    co_await Until([=] { return !hasWon.IsPending() || IsCutOff(); });
    // Looked up only after the wait, as the window may have gone by itself meanwhile.
    const Ref<BeforeMatchmakingSpinwheelView> wheel = Scenes::Find<BeforeMatchmakingSpinwheelView>();
    if (wheel) wheel->Close();
    co_return hasWon.Value();
}
