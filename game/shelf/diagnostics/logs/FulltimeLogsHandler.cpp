/*
 * Passes log messages on to DailyLog, whose file is set up on demand by whichever comes first, a
 * message or a request for the path.
 */
#include "game/shelf/diagnostics/logs/FulltimeLogsHandler.h"

#include "game/diagnostics/logs/DailyLog.h"

namespace {

// The first one to ask on a new day begins its file.
std::filesystem::path GetLogsFilePath() {
    const std::filesystem::path file = DailyLog::LogFilePath();
    std::error_code error;
    // An error during the check gives false instead of an exception, so setup runs then too.
    if (!std::filesystem::exists(file, error)) DailyLog::SetupLogFile();
    return file;
}

}

std::filesystem::path FulltimeLogsHandler::LogFilePath() const {
    return GetLogsFilePath();
}

void FulltimeLogsHandler::OnLogMessageReceivedThreadedHandler(std::string_view message,
                                                              std::string_view stackTrace, LogType type) {
    // Called for its effect, not its result: today's file must exist before the write.
    GetLogsFilePath();
    DailyLog::WriteLogToFile(message, stackTrace, type);
}
