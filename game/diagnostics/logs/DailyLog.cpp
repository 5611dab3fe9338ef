/*
 * Writes the log's lines into a text file named after the local day. The path is worked out at
 * each call, so the first line after midnight goes to another file without any switching.
 * SetupLogFile makes the folder, which Append does not do, so it has to come before the first
 * write.
 */
#include "game/diagnostics/logs/DailyLog.h"

#include "engine/scene/EnumNames.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "game/basics/StringExtensions.h"

#include <chrono>
#include <fmt/format.h>
#include <fstream>

namespace fs = std::filesystem;

namespace {

constexpr std::ptrdiff_t longestMessage = 7000; // characters

fs::path LogDirectoryPath() {
    return Files::DataFolder() / "Logs";
}

std::string Shorten(std::string_view message) {
    const std::string beginning = StringExtensions::TrimToLength(message, longestMessage);
    // The sizes differ only if something was cut, so a message that fits gets no dots.
    return beginning.size() < message.size() ? beginning + "..." : beginning;
}

auto TimeOfDay(Clock::Local time) {
    // Taking off the whole days leaves the time since midnight.
    return std::chrono::hh_mm_ss(time - std::chrono::floor<std::chrono::days>(time));
}

void Append(const fs::path& file, std::string_view text) {
    std::ofstream stream(file, std::ios::app | std::ios::binary);
    stream << text;
    // Closing writes out what is still buffered, so the test after it covers opening, writing and
    // flushing alike.
    stream.close();
    if (!stream) Log::Warning("{} cannot be written", file.string());
}

}

fs::path DailyLog::LogFilePath() {
    return LogDirectoryPath() / fmt::format("log_{}.txt", NameOfDay(Clock::LocalNow()));
}

void DailyLog::SetupLogFile() {
    std::error_code error;
    fs::create_directories(LogDirectoryPath(), error);
    for (const fs::directory_entry& entry : fs::directory_iterator(LogDirectoryPath(), error)) {
        // Folders inside are left. A file that cannot be removed is passed over.
        if (!entry.is_directory(error)) fs::remove(entry.path(), error);
    }
    // Appending nothing still creates the file, so it can be read before the first line comes.
    Append(LogFilePath(), "");
}

void DailyLog::WriteLogToFile(std::string_view message, std::string_view stackTrace, LogType type) {
    const auto time = TimeOfDay(Clock::LocalNow());
    // The hours are those of a twelve-hour clock, without a mark for the half of the day: 14:05:09
    // is written as 02:05:09, and midnight as 12:00:00.
    Append(LogFilePath(),
           fmt::format("{:02}:{:02}:{:02} {}\n{}\n{}\n\n", std::chrono::make12(time.hours()).count(),
                       time.minutes().count(), time.seconds().count(), EnumNames<LogType>::Of(type),
                       Shorten(message), stackTrace));
}

std::string DailyLog::NameOfDay(Clock::Local time) {
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(time));
    return fmt::format("{:02}-{:02}-{:04}", static_cast<unsigned>(day.day()),
                       static_cast<unsigned>(day.month()), static_cast<int>(day.year()));
}

std::string DailyLog::NameOfMinute(Clock::Local time) {
    // Here the hours run from 00 to 23, unlike those in the file's lines.
    const auto clock = TimeOfDay(time);
    return fmt::format("{}_{:02}-{:02}", NameOfDay(time), clock.hours().count(), clock.minutes().count());
}
