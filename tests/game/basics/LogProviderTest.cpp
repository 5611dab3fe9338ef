/*
 * Collects the lines a logger writes at each level and compares them with the end of one list,
 * ordered from the least to the most severe.
 */
#include "game/basics/LogProvider.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>
#include <stdexcept>
#include <vector>

namespace Rooms {
class MatchState {};
}

namespace {

std::vector<std::string> WrittenAt(LogLevel level) {
    std::vector<std::string> lines;
    // The listener holds lines by reference, so it is removed before the function returns.
    const int id = Log::AddListener([&](Log::Level, std::string_view line) { lines.emplace_back(line); });
    LogProvider::Factory().Level = level;
    const EngineLog& log = LogProvider::GetLogger("MatchState");
    log.Debug("d");
    log.Info("i {}", 1);
    log.Warn("w");
    log.Error("e", std::runtime_error("lost"));
    log.Fatal("f");
    Log::RemoveListener(id);
    return lines;
}

}

TEST(LogProvider, writes_what_its_level_lets_through) {
    const std::vector<std::string> all = {"[MatchState]: d", "[MatchState]: i 1", "[MatchState]: w",
                                          "[MatchState]: e\nException: lost", "[MatchState]: f"};
    // The number tells how many lines are missing from the front: at Warn it is 2, which leaves w,
    // e and f.
    const std::pair<LogLevel, int> dropped[] = {
        {LogLevel::All, 0},   {LogLevel::Debug, 0}, {LogLevel::Info, 1}, {LogLevel::Warn, 2},
        {LogLevel::Error, 3}, {LogLevel::Fatal, 4}, {LogLevel::Off, 5}};
    ExpectError("[MatchState]: ");
    for (const auto& [level, count] : dropped) {
        EXPECT_EQ(WrittenAt(level), std::vector<std::string>(all.begin() + count, all.end()));
    }
    // Compares addresses: name and type lead to one logger, so the namespace does not count.
    EXPECT_EQ(&LogProvider::GetLogger("MatchState"), &LogProvider::GetLogger(typeid(Rooms::MatchState)));
}
