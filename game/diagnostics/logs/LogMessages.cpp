/*
 * Listens to the engine's log and hands each line on with its level turned into a LogType. Assert
 * and Exception do not come from here.
 */
#include "game/diagnostics/logs/LogMessages.h"

#include "engine/text/Log.h"

#include <utility>

namespace {

LogType TypeOf(Log::Level level) {
    switch (level) {
    case Log::Level::Warning: return LogType::Warning;
    case Log::Level::Error: return LogType::Error;
    default: return LogType::Log;
    }
}

}

// An error's line says itself where it comes from.
LogMessages::LogMessages(Handler handler)
    : listener(Log::AddListener([handler = std::move(handler)](Log::Level level, std::string_view line) {
          handler(line, "", TypeOf(level));
      })) {}

// The destructor calls this too, so after an explicit Stop the same listener is removed a second
// time.
void LogMessages::Stop() {
    Log::RemoveListener(listener);
}
