/*
 * Looks for today's file before each use and has it begun if it is not there, so a run that lasts
 * past midnight goes on in the new day's file.
 */
#include "game/diagnostics/logs/FulltimeLogsHandler.h"

#include "game/diagnostics/logs/DailyLog.h"

namespace {

void PrepareFile() {
    std::error_code error;
    if (!std::filesystem::exists(DailyLog::LogFilePath(), error)) DailyLog::BeginAnew();
}

}

std::filesystem::path FulltimeLogsHandler::LogFilePath() const {
    PrepareFile();
    return DailyLog::LogFilePath();
}

void FulltimeLogsHandler::OnLogMessageReceivedThreadedHandler(std::string_view message,
                                                              std::string_view stackTrace, LogType type) {
    PrepareFile();
    DailyLog::Write(message, stackTrace, type);
}
