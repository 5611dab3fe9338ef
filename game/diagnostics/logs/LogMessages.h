#pragma once
#include <cstdint>
#include <functional>
#include <string_view>

// What a line of the log is, in the words of the log files.
enum class LogType : std::uint8_t { Error, Assert, Warning, Log, Exception };

// Hands on every line that the game logs, as long as it exists. Tokens and keys are masked by then.
class LogMessages {
public:
    using Handler = std::function<void(std::string_view message, std::string_view stackTrace, LogType type)>;

    explicit LogMessages(Handler handler);
    ~LogMessages() { Stop(); }
    LogMessages(const LogMessages&) = delete;
    LogMessages& operator=(const LogMessages&) = delete;

    void Stop();

private:
    int listener;
};
