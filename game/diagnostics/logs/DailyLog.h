#pragma once
#include "engine/scene/Clock.h"
#include "game/diagnostics/logs/LogMessages.h"

#include <filesystem>
#include <string>
#include <string_view>

// The log files: one for each day, in the folder "Logs" of what the game keeps.
namespace DailyLog {

std::filesystem::path LogFilePath(); // today's

// Deletes all that lies in the folder, and begins today's file.
void SetupLogFile();
// None is open in between, so that what is there can be read at any time.
void WriteLogToFile(std::string_view message, std::string_view stackTrace, LogType type);

std::string NameOfDay(Clock::Local time);    // "07-03-2025"
std::string NameOfMinute(Clock::Local time); // "07-03-2025_14-30"

}
