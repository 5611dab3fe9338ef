#pragma once
#include "engine/scene/Component.h"
#include "game/analytics/AnalyticsTypes.h"

#include <string_view>

// Follows a player from matchmaking to the end of the match, and counts his matches.
class AnalyticsHelper : public Component {
public:
    int LatestTutorialStep = -1; // of the pages that explain the game, the last one that was read

    void Init();

    void OnMatchmakingOpen(bool isOffline);
    void OnMatchmakingEnd(ResultType result);
    void OnMatchStart();
    // Each round after the first, which begins with the match.
    void OnRoundStartHandler();
    void OnMatchEnd();

    // Of the table, for the events to come.
    void SetGameLoadingtime(double seconds) { match.loadingTime = seconds; }

private:
    void UpdateMatchData(bool isOffline, bool isWithBot);
    void UpdateMatchData();
    void CountStart();
    bool IsTargetCountAndHasNoKey(int target, std::string_view key) const;
    bool IsFirstInZezedaRirav() const;
    void CountWager(bool isWon) const;

    CountedMatch match;
    bool isSearchCounted = false; // that for bots is not
    bool isChallenge = false;     // the table forgets it once the tiles are dealt
    int currentMatchStarted = 0;
    int roundCount = 0;
    double matchStartTime = 0;
    double matchmakingTime = 0;
};
