/*
 * Divides the player's time into sessions by two times kept in the preferences: when the session
 * began and when the game was last left. Created and each return of the focus compare the present
 * with the last leaving, and a long absence closes the old session and opens a new one. The events
 * themselves are sent from coroutines, which wait until the product service has a user id. The
 * times therefore change at once, while the events may follow later.
 */
#include "game/analytics/AppMinimizer.h"

#include "engine/scene/Clock.h"
#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/AnalyticsSystems.h"
#include "game/basics/LogProvider.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Both are kept as seconds since 1970.
constexpr std::string_view applicationFocusKey = "ApplicationFocus"; // when the game was last left
constexpr std::string_view sessionStartTimeKey = "SessionStartTime";

constexpr std::int64_t longestAbsence = 600; // in seconds, within one session

const EngineLog& logger = LogProvider::GetLogger("AppMinimizer");

std::int64_t Now() {
    return std::chrono::floor<std::chrono::seconds>(Clock::UtcNow()).time_since_epoch().count();
}

std::int64_t Kept(std::string_view key) {
    // Text that holds no number gives 0, which SessionSeconds takes for a session without a start.
    return std::strtoll(Preferences::Text(key).c_str(), nullptr, 10);
}

void KeepNow(std::string_view key) {
    Preferences::SetText(key, std::to_string(Now()));
}

// A game that was killed has not been left.
std::int64_t SessionSeconds() {
    const std::int64_t start = Kept(sessionStartTimeKey);
    // Right after a new start the last leaving can be older than it; the difference is then 0
    // rather than negative.
    return start == 0 ? 0 : std::max<std::int64_t>(0, Kept(applicationFocusKey) - start);
}

}

void AppMinimizer::Created() {
    if (Preferences::Has(sessionStartTimeKey)) {
        DecideToSendEvents();
    } else {
        KeepNow(sessionStartTimeKey);
        Start(BeginFirstSession());
    }
    // This comes last, so that on a later start DecideToSendEvents still sees the time of the real
    // leaving.
    if (!Preferences::Has(applicationFocusKey)) KeepNow(applicationFocusKey);
}

void AppMinimizer::FocusChanged(bool hasFocus) {
    OnAppFocus.Raise(hasFocus);
    if (hasFocus) {
        DecideToSendEvents();
    } else {
        KeepNow(applicationFocusKey);
    }
}

void AppMinimizer::DecideToSendEvents() {
    // Without this a missing time would be read as 0, and the absence would reach back to 1970.
    if (!Preferences::Has(applicationFocusKey)) KeepNow(applicationFocusKey);
    const std::int64_t absence = Now() - Kept(applicationFocusKey);
    logger.Info("DecideToSendEvents session_ time difference: {}", absence);
    if (absence <= longestAbsence) return;
    // The length is worked out before the two lines below overwrite the times it rests on. Begun
    // at 1000, left at 1500, back at 2200: the absence is 700, more than 600, so a session of 500
    // seconds is reported and the next begins at 2200.
    Start(ChangeSession(SessionSeconds()));
    KeepNow(sessionStartTimeKey);
    KeepNow(applicationFocusKey); // the window's first focus is no second return
}

Routine AppMinimizer::ChangeSession(std::int64_t seconds) {
    // The end of the old session is sent before the start of the new one, both after the same
    // wait.
    co_await Until(&ProductAnalyticsSystem::IsReadyToSendEvents);
    AnalyticsManager::SendSessionComplete(seconds);
    AnalyticsManager::SendStartSession();
}

Routine AppMinimizer::BeginFirstSession() {
    co_await Until(&ProductAnalyticsSystem::IsReadyToSendEvents);
    AnalyticsManager::SendStartSession();
}
