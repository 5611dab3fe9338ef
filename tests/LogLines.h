#pragma once
#include "engine/text/Log.h"

#include <string>
#include <vector>

// The lines logged since it was made, so that a test can see what players' logs would show.
class LogLines {
public:
    LogLines()
        : listener(
              Log::AddListener([this](Log::Level, std::string_view line) { lines.emplace_back(line); })) {}
    ~LogLines() { Log::RemoveListener(listener); }
    LogLines(const LogLines&) = delete;
    LogLines& operator=(const LogLines&) = delete;

    std::vector<std::string> lines;

private:
    int listener;
};
