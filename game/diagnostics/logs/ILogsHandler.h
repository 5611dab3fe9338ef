#pragma once
#include <filesystem>

// Keeps what the game logs in a file for each day, until it is disposed of.
class ILogsHandler {
public:
    virtual ~ILogsHandler() = default;

    virtual std::filesystem::path LogFilePath() const = 0; // today's
    virtual void Dispose() = 0;                            // the files stay
};
