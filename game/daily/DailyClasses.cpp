/*
 * Ties six component classes to the texts by which templates refer to them. Each text equals the
 * class name, so a renamed class needs its text and the templates that use it looked at together.
 */
#include "game/daily/DailyClasses.h"

#include "engine/scene/Classes.h"
#include "game/daily/DailyMissionRow.h"
#include "game/daily/DailyMissionsMainMenuView.h"
#include "game/daily/DailyMissionsView.h"
#include "game/daily/EarnedLiveOpsView.h"
#include "game/daily/LiveOpsIconView.h"
#include "game/daily/TodayLiveOpsView.h"

void AddDailyClasses() {
    Classes::Add<DailyMissionRow>("DailyMissionRow");
    Classes::Add<DailyMissionsMainMenuView>("DailyMissionsMainMenuView");
    Classes::Add<DailyMissionsView>("DailyMissionsView");
    Classes::Add<EarnedLiveOpsView>("EarnedLiveOpsView");
    Classes::Add<LiveOpsIconView>("LiveOpsIconView");
    Classes::Add<TodayLiveOpsView>("TodayLiveOpsView");
}
