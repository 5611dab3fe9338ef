/*
 * Checks how two log handlers write the game's log into dated files under Logs, one for a single
 * run and one for a day. Each test works in a data folder of its own with a clock it sets itself,
 * so names and time stamps can be compared exactly. Moving the clock to another day shows when a
 * handler starts a new file and what happens to the old one.
 */
#include "game/diagnostics/logs/OneSessionLogsHandler.h"
#include "game/shelf/diagnostics/logs/FulltimeLogsHandler.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <set>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct LogFilesTest : testing::Test {
    DataFolder folder;

    LogFilesTest() {
        Log::SetConsole(false);
        Clock::UseSteps();
        Clock::SetZone("UTC");
        GoTo(13, 5);
    }
    // Days are in March 2025, and nine seconds are added to the hour. GoTo(13, 5) is stamped
    // 01:00:09 and GoTo(0, 6) is stamped 12:00:09, since the stamps use a twelve-hour clock.
    static void GoTo(int hour, int day) {
        Clock::SetUtc(Clock::Utc{std::chrono::sys_days{std::chrono::year{2025} / 3 / day}} +
                      std::chrono::hours(hour) + std::chrono::seconds(9));
    }
    std::set<std::string> Names() const {
        std::set<std::string> names;
        for (const auto& file : std::filesystem::directory_iterator(folder.path / "Logs"))
            names.insert(file.path().filename());
        return names;
    }
    static std::string Content(const ILogsHandler& handler) {
        // A file that can't be read also gives "", so tests that need the file to exist look at
        // Names as well.
        return Files::Read(handler.LogFilePath()).value_or("");
    }
};

}

TEST_F(LogFilesTest, of_a_run_hold_all_but_its_warnings) {
    // A packed log of the day before, which must be gone as soon as the handler is made.
    Files::Write(folder.path / "Logs/log_04-03-2025.gz", "old");
    const Own<OneSessionLogsHandler> handler = Make<OneSessionLogsHandler>();
    EXPECT_THAT(Names(), ElementsAre("log_05-03-2025.txt"));
    EXPECT_EQ(Content(*handler), "");

    ExpectError("No tile lies");
    Log::Info("A tile lies");
    Log::Warning("A tile lies badly");
    Log::Error("No tile lies");
    handler->OnLogMessageReceivedThreadedHandler("It fell", "at the table\n", LogType::Exception);
    EXPECT_EQ(Content(*handler), "01:00:09 Log\nA tile lies\n\n\n"
                                 "01:00:09 Error\nNo tile lies\n\n\n"
                                 "01:00:09 Exception\nIt fell\nat the table\n\n\n");

    // The next line goes to a file of the new day, while the one of the same run stays: two names
    // in all.
    GoTo(0, 6);
    Log::Info("Good morning");
    EXPECT_EQ(Content(*handler), "12:00:09 Log\nGood morning\n\n\n");
    EXPECT_EQ(Names().size(), 2u);
    handler->Dispose();
    Log::Info("Nobody listens");
    EXPECT_THAT(Content(*handler), testing::Not(HasSubstr("Nobody")));
}

TEST_F(LogFilesTest, of_a_day_hold_everything_until_the_next_one) {
    const Own<FulltimeLogsHandler> handler = Make<FulltimeLogsHandler>();
    // Making this handler leaves no folder behind; the first line logged creates it.
    EXPECT_FALSE(std::filesystem::exists(folder.path / "Logs"));
    Log::Warning("A tile lies badly");
    EXPECT_EQ(Content(*handler), "01:00:09 Warning\nA tile lies badly\n\n\n");
    // Nothing is logged after the change of day, yet the path already leads to an empty file and
    // yesterday's is removed.
    GoTo(8, 6);
    EXPECT_EQ(Content(*handler), "");
    EXPECT_THAT(Names(), ElementsAre("log_06-03-2025.txt"));
}

TEST_F(LogFilesTest, hold_the_first_7000_characters_of_a_line) {
    const Own<OneSessionLogsHandler> handler = Make<OneSessionLogsHandler>();
    std::string line;
    // This letter takes two bytes in UTF-8, so the line has 7000 characters but 14000 bytes. It
    // must pass whole, while one character more is cut and marked with dots, which shows that
    // characters are counted and not bytes.
    for (int i = 0; i < 7000; ++i) line += "ã";
    Log::Write(Log::Level::Info, line);
    Log::Write(Log::Level::Info, line + "o");
    EXPECT_EQ(Content(*handler), fmt::format("01:00:09 Log\n{0}\n\n\n01:00:09 Log\n{0}...\n\n\n", line));
}
