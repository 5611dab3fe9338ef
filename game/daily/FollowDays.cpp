/*
 * Runs an endless routine that waits for the UTC day to change, then renews the data of the day.
 * The old bonus is reset first, the missions and the bonus are requested one after the other, and
 * the old windows close last.
 */
#include "game/daily/FollowDays.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/daily/DailyMissionsView.h"
#include "game/daily/TodayLiveOpsView.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/conditions/PW2118.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

namespace {

// The server's clock may be a little behind.
std::chrono::sys_days Today() {
    // At 00:00:05 UTC this still gives the day before; from 00:00:10 on it gives the new one.
    return std::chrono::floor<std::chrono::days>(Clock::UtcNow() - std::chrono::seconds(10));
}

void CloseYesterdaysWindows() {
    // Find gives null when no such window is there, so each is tested before it is closed.
    if (const Ref<TodayLiveOpsView> bonus = Scenes::Find<TodayLiveOpsView>()) bonus->Close();
    if (const Ref<DailyMissionsView> missions = Scenes::Find<DailyMissionsView>()) missions->Close();
}

}

Routine FollowDays() {
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    const Ref<IDataService> data = Services::Get<IDataService>();
    for (;;) {
        const std::chrono::sys_days day = Today();
        // A change of day while the player is offline or not signed in is not lost: day keeps its
        // old value, and the work starts once all three conditions allow it.
        while (Today() == day || !network->IsSignInComplete() || Situation::LostConnectionMain()) {
            co_await RealSeconds(1);
        }
        data->LiveOps().Reset();
        const AsyncResult<bool> missions;
        const AsyncResult<> bonus;
        if (HasDailyMissions(data->RemoteConfig(), data->Player())) {
            network->RequestDailyMissions(missions);
            co_await missions;
        }
        // The level is tested after the missions have been awaited, so it is the player's level at
        // that moment that counts.
        if (PW2118_LevelCondition(data->Player()).Condition()) {
            network->RequestBonusLever(bonus);
            co_await bonus;
        }
        CloseYesterdaysWindows();
    }
}
