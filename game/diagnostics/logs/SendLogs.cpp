/*
 * Reads today's log and gives it to both chat services, the first as text and the second as a
 * path, since that one may have to pack the file. Neither waits for the other or depends on its
 * settings.
 */
#include "game/diagnostics/logs/SendLogs.h"

#include "engine/store/Files.h"
#include "game/basics/LogProvider.h"
#include "game/diagnostics/logs/ChatServiceLogger.h"
#include "game/diagnostics/logs/ChatWebhook.h"
#include "game/diagnostics/logs/DailyLog.h"
#include "game/diagnostics/logs/ILogsHandler.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("SendLogs");

}

void SendLogs(const Ref<ILogsHandler>& logsHandler, const std::string& comment) {
    // Without a handler the path is empty, and the reading below decides whether there is a log.
    const std::filesystem::path file = logsHandler ? logsHandler->LogFilePath() : "";
    const std::optional<std::string> content = Files::Read(file);
    if (!content) {
        logger.Error("There is no log to send");
        return;
    }
    ChatServiceLogger::SendLogs(DailyLog::NameOfMinute(Clock::LocalNow()), *content, comment);
    ChatWebhook::SendFileToChatWebhook(file, file.filename(), comment);
}
