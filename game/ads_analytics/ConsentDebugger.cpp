/*
 * Stamps each event with the seconds since construction, keeps it in a list and writes it to the
 * log.
 */
#include "game/ads_analytics/ConsentDebugger.h"

#include "engine/scene/Clock.h"
#include "game/data/LogProvider.h"

ConsentDebugger::ConsentDebugger() : sessionStartTime(Clock::RealTime()) {
    LogEvent("SESSION_START");
}

void ConsentDebugger::LogEvent(std::string_view eventName) {
    // With a start at 10 and the clock at 12.5, the line opens with "[2.500s]".
    eventLog.push_back(fmt::format("[{:.3f}s] {}", Clock::RealTime() - sessionStartTime, eventName));
    LogProvider::GetLogger("ConsentDebugger").Info("{}", eventLog.back());
}
