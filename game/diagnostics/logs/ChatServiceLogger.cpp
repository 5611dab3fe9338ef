/*
 * Reads the settings anew for each call, gives up with a warning if what the first service needs
 * is incomplete, and otherwise starts a routine that goes on after SendLogs has returned.
 */
#include "game/diagnostics/logs/ChatServiceLogger.h"

#include "game/basics/LogProvider.h"
#include "game/diagnostics/logs/ChatServiceFilesUpload.h"
#include "game/diagnostics/logs/ChatSettings.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("ChatServiceLogger");

// Takes its arguments by value: the routine outlives SendLogs, whose strings may be gone by the
// time it resumes.
Routine Send(ChatSettings settings, std::string title, std::string content, std::string comment) {
    co_await ChatServiceFilesUpload::SendContentAsync(settings.token, title, content, comment,
                                                      {settings.channel});
}

}

void ChatServiceLogger::SendLogs(const std::string& title, const std::string& content,
                                 const std::string& comment) {
    const ChatSettings settings = ChatSettings::Read();
    if (settings.token.empty() || settings.channel.empty() || settings.address.empty()) {
        logger.Warn("The log is not sent to the chat service: its token, channel or address is not set");
        return;
    }
    Routines::StartFree(Send(settings, title, content, comment));
}
