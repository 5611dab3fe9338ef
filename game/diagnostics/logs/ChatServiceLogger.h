#pragma once
#include <string>

// Sends logs to the channel that the team has for them. Nobody waits for it: the log tells how it ended.
class ChatServiceLogger {
public:
    static void SendLogs(const std::string& title, const std::string& content, const std::string& comment);
};
