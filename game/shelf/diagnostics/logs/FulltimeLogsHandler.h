#pragma once
#include "engine/scene/Host.h"
#include "game/diagnostics/logs/ILogsHandler.h"
#include "game/diagnostics/logs/LogMessages.h"

// Keeps all of today's log, whatever was started meanwhile. A new day takes the place of the one before.
class FulltimeLogsHandler : public Host, public ILogsHandler {
public:
    std::filesystem::path LogFilePath() const override; // which is there from then on
    void Dispose() override { messages.Stop(); }

    static void OnLogMessageReceivedThreadedHandler(std::string_view message, std::string_view stackTrace,
                                                    LogType type);

private:
    LogMessages messages{&OnLogMessageReceivedThreadedHandler};
};
