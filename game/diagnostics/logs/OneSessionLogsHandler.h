#pragma once
#include "engine/scene/Host.h"
#include "game/diagnostics/logs/DailyLog.h"
#include "game/diagnostics/logs/ILogsHandler.h"

// Keeps the log of the present run: all but its warnings. What earlier runs have left goes when it is made.
class OneSessionLogsHandler : public Host, public ILogsHandler {
public:
    OneSessionLogsHandler() { DailyLog::SetupLogFile(); }

    std::filesystem::path LogFilePath() const override { return DailyLog::LogFilePath(); }
    void Dispose() override { messages.Stop(); }

    static void OnLogMessageReceivedThreadedHandler(std::string_view message, std::string_view stackTrace,
                                                    LogType type);

private:
    LogMessages messages{&OnLogMessageReceivedThreadedHandler};
};
