#pragma once
#include "engine/scene/Component.h"
#include "game/ads_analytics/AnalyticsTypes.h"

// Follows a player from matchmaking into the match.
class AnalyticsHelper : public Component {
public:
    int LatestTutorialStep = -1; // of the pages that explain the game, the last one that was read

    void OnMatchmakingOpen(bool isOffline);
    void OnMatchmakingEnd(ResultType result);

private:
    bool isOffline = true;
    double openedAt = 0;
};
