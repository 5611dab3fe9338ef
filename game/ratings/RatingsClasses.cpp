/*
 * Registers the components of the leaderboards with Classes, each under a string equal to its
 * class name, so a renamed class needs its string looked at together with the templates that use
 * it.
 */
#include "game/ratings/RatingsClasses.h"

#include "engine/scene/Classes.h"
#include "game/ratings/CircleIndicator.h"
#include "game/ratings/ClosePlayerPanelButton.h"
#include "game/ratings/HeaderButton.h"
#include "game/ratings/LeaderboardsWindowBehavior.h"
#include "game/ratings/PlayerPanel.h"
#include "game/ratings/RatingsScreenPage.h"
#include "game/ratings/TimerText.h"

void AddRatingsClasses() {
    Classes::Add<CircleIndicator>("CircleIndicator");
    Classes::Add<ClosePlayerPanelButton>("ClosePlayerPanelButton");
    Classes::Add<HeaderButton>("HeaderButton");
    Classes::Add<LeaderboardsWindowBehavior>("LeaderboardsWindowBehavior");
    Classes::Add<PlayerPanel>("PlayerPanel");
    Classes::Add<RatingsScreenPage>("RatingsScreenPage");
    // Its declaration comes in through RatingsScreenPage.h.
    Classes::Add<RatingsScreenPageElement>("RatingsScreenPageElement");
    Classes::Add<TimerText>("TimerText");
}
