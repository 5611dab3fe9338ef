/*
 * Passes on all but warnings, which also keeps DailyLog's own warning about a file it cannot write
 * from causing another write.
 */
#include "game/diagnostics/logs/OneSessionLogsHandler.h"

void OneSessionLogsHandler::OnLogMessageReceivedThreadedHandler(std::string_view message,
                                                                std::string_view stackTrace, LogType type) {
    if (type != LogType::Warning) DailyLog::WriteLogToFile(message, stackTrace, type);
}
