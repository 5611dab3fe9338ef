/*
 * Measures matchmaking on the real clock from open to end and reports it unless it was offline. As
 * isOffline begins as true, an end without an earlier open sends nothing.
 */
#include "game/ads_analytics/AnalyticsHelper.h"

#include "engine/scene/Clock.h"
#include "game/ads_analytics/AnalyticsManager.h"

void AnalyticsHelper::OnMatchmakingOpen(bool isNowOffline) {
    isOffline = isNowOffline;
    openedAt = Clock::RealTime();
}

void AnalyticsHelper::OnMatchmakingEnd(ResultType result) {
    if (!isOffline) AnalyticsManager::MatchmakingEndEvent(result, Clock::RealTime() - openedAt);
}
