/*
 * Checks that preferences outlast restarts, kills, damaged files, a full disk and several
 * processes at work together. Each test works in a DataFolder, whose Restart stands for the next
 * start of the game, while StartProcess forks a real second process. A child's memory is only a
 * copy, so it reports through the store itself, through shared memory or by its exit code.
 * LogLines shows whether trouble was logged, and how often.
 */
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"
#include "tests/engine/store/FullDisk.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <csignal>
#include <fstream>
#include <functional>
#include <limits>
#include <random>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr std::int64_t keyCount = 50;

std::string KeyOf(std::int64_t write) {
    return "key" + std::to_string(write % keyCount);
}

// Another copy of the game, with the same data folder.
pid_t StartProcess(const std::function<void()>& run) {
    // A SQLite connection must not be carried over a fork, so the store is closed first and each
    // side opens its own.
    StoreFile::Close();
    const pid_t process = fork();
    if (process != 0) return process;
    run();
    // Leaves without destructors or exit handlers, so the child neither returns into the test nor
    // cleans up what belongs to the parent.
    _exit(0);
}

// The last write of a process that may be killed at any moment.
std::atomic<std::int64_t>& SharedCount() {
    // The mapping stays common to both processes after a fork. Ordinary memory would be copied,
    // and the parent would never see the child count.
    void* memory = mmap(nullptr, sizeof(std::atomic<std::int64_t>), PROT_READ | PROT_WRITE,
                        MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    return *new (memory) std::atomic<std::int64_t>(0);
}

void Overwrite(const std::filesystem::path& file, std::streamoff from, std::size_t count) {
    // Opened for reading as well, because a stream for writing alone would empty the file first.
    std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
    stream.seekp(from);
    stream << std::string(count, '\x5a');
}

}

TEST(Preferences, come_back_at_the_next_start) {
    const DataFolder folder;
    // The length is given because the text holds a zero byte, where a plain C string would end: 12
    // bytes with the accents and the emoji in UTF-8.
    const std::string odd("a\0ção 😀", 12);
    Preferences::SetWhole("least", std::numeric_limits<std::int64_t>::min());
    Preferences::SetWhole("most", std::numeric_limits<std::int64_t>::max());
    Preferences::SetFraction("volume", 0.1);
    Preferences::SetFraction("whole", 2);
    Preferences::SetText("odd", odd);
    Preferences::SetText("language", "en");
    Preferences::SetText("language", "pt");
    Preferences::SetText("gone", "x");
    Preferences::Remove("gone");
    Preferences::Remove("never there");

    // The first round reads in the run that wrote, the second after a restart.
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Preferences::Whole("least"), std::numeric_limits<std::int64_t>::min());
        EXPECT_EQ(Preferences::Whole("most"), std::numeric_limits<std::int64_t>::max());
        EXPECT_EQ(Preferences::Fraction("volume"), 0.1);
        EXPECT_EQ(Preferences::Fraction("whole"), 2);
        EXPECT_EQ(Preferences::Text("odd"), odd);
        EXPECT_EQ(Preferences::Text("language"), "pt");
        EXPECT_EQ(Preferences::Text("gone", "none"), "none");
        // A text asked for as a whole number gives the fallback.
        EXPECT_EQ(Preferences::Whole("language", 7), 7);
        EXPECT_TRUE(Preferences::Has("language"));
        EXPECT_FALSE(Preferences::Has("gone"));
        folder.Restart();
    }
    for (const std::string& key : Preferences::Keys()) Preferences::Remove(key);
    EXPECT_FALSE(Preferences::Has("language"));
    folder.Restart();
    EXPECT_FALSE(Preferences::Has("language"));
}

TEST(Preferences, no_write_that_has_returned_is_lost_when_the_game_is_killed) {
    const DataFolder folder;
    const LogLines log;
    std::atomic<std::int64_t>& written = SharedCount();
    // A fixed seed, so that each run of the test draws the same pauses.
    std::mt19937 random(11);
    for (int kill = 0; kill < 200; ++kill) {
        const std::int64_t before = written;
        const pid_t game = StartProcess([&] {
            for (;;) {
                const std::int64_t next = written + 1;
                Preferences::SetWhole(KeyOf(next), next);
                // Counted only once the write has returned. A kill in between leaves the store one
                // write ahead of the count, never behind it.
                written = next;
            }
        });
        while (written == before) std::this_thread::sleep_for(std::chrono::microseconds(100));
        // Up to 20 ms more, so that the kills fall at different moments of a write.
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 20'000));
        ::kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        // A key comes round again after 50 writes, so only the last 50 can be checked: after 120
        // writes, those from 71 to 120. Had write 121 been stored but not yet counted, the key of
        // 71 would hold 121, hence "at least" in the check.
        for (std::int64_t write = std::max<std::int64_t>(1, written - keyCount + 1); write <= written;
             ++write) {
            ASSERT_GE(Preferences::Whole(KeyOf(write)), write) << "after kill " << kill;
        }
    }
    EXPECT_THAT(log.lines, ElementsAre());
}

TEST(Preferences, of_a_damaged_file_are_kept_but_for_those_on_the_lost_pages) {
    // The bounds are for 1000 keys. Overwriting the first 100 bytes, SQLite's header, may cost
    // none, and 4 KiB in the middle 60 at most. A cut to 61,447 bytes, inside a page, may cost
    // 600, and a cut to 7 bytes everything.
    const struct {
        std::function<void(const std::filesystem::path&)> act;
        std::size_t mostLost;
    } damages[] = {
        {[](const auto& file) { Overwrite(file, 0, 100); }, 0},
        {[](const auto& file) { Overwrite(file, 20 * 1024, 4 * 1024); }, 60},
        {[](const auto& file) { std::filesystem::resize_file(file, 60 * 1024 + 7); }, 600},
        {[](const auto& file) { std::filesystem::resize_file(file, 7); }, 1000},
    };
    for (const auto& damage : damages) {
        const DataFolder folder;
        const std::string text(50, 'x');
        for (int i = 0; i < 1000; ++i) Preferences::SetText("key" + std::to_string(i), text);
        folder.Restart();
        damage.act(folder.path / "store.db");

        const LogLines log;
        std::size_t lost = 0;
        // Each comparison adds 1 for a text that is absent or different.
        for (int i = 0; i < 1000; ++i) lost += Preferences::Text("key" + std::to_string(i)) != text;
        EXPECT_LE(lost, damage.mostLost);
        // A thousand look-ups, but the damage is told only once.
        EXPECT_THAT(log.lines, ElementsAre(HasSubstr("damaged")));
        EXPECT_TRUE(std::filesystem::exists(folder.path / "store.damaged.db"));
        Preferences::SetText("key1", "new");
        folder.Restart();
        EXPECT_EQ(Preferences::Text("key1"), "new");
        // Still the same single line: the repaired store is not taken for damaged at the next
        // start.
        EXPECT_EQ(log.lines.size(), 1u);
    }
}

TEST(Preferences, last_until_the_game_ends_where_nothing_can_be_written) {
    const DataFolder folder;
    std::ofstream(folder.path / "file") << "x";
    // The data folder is an ordinary file here, so nothing can be created below it.
    Files::SetDataFolder(folder.path / "file");
    ExpectError("The preferences cannot be opened");
    ExpectError("The key of the secrets cannot be kept");
    Preferences::SetText("language", "pt");
    Secrets::SetText("token", "abc");
    EXPECT_EQ(Preferences::Text("language"), "pt");
    EXPECT_EQ(Secrets::Text("token"), "abc");
    for (const std::string& key : Preferences::Keys()) Preferences::Remove(key);
    EXPECT_FALSE(Preferences::Has("language"));
}

TEST(Preferences, are_there_on_a_full_disk_and_all_that_changes_is_kept_once_there_is_room) {
    const DataFolder folder;
    Preferences::SetText("player", "ana");
    Preferences::SetText("gone", "x");
    Secrets::SetText("token", "open-sesame");
    folder.Restart();
    {
        // Made after the restart, as only files opened from now on are limited.
        const FullDisk disk;
        EXPECT_EQ(Preferences::Text("player"), "ana");
        EXPECT_EQ(Secrets::Text("token"), "open-sesame");
        const LogLines log;
        Preferences::SetWhole("chips", 100);
        Preferences::SetWhole("chips", 250);
        Preferences::Remove("gone");
        Secrets::SetText("token", "new");
        EXPECT_THAT(log.lines, testing::Each(HasSubstr("disk is full")));
        // One line for each of the four changes, though the game goes on.
        EXPECT_EQ(log.lines.size(), 4u);
    }
    const auto isKept = [&] {
        const pid_t game = StartProcess([] {
            const bool isThere = Preferences::Whole("chips") == 250 && !Preferences::Has("gone") &&
                                 Secrets::Text("token") == "new";
            // Exits with 1 if all three changes are there, the reverse of the usual code for
            // success.
            _exit(isThere);
        });
        int result = 0;
        waitpid(game, &result, 0);
        return WEXITSTATUS(result) == 1;
    };
    // A single new write, once there is room, has to bring the four earlier changes with it.
    Preferences::SetWhole("anything", 1);
    EXPECT_TRUE(isKept());
}

TEST(Preferences, several_processes_may_start_and_write_at_once) {
    const DataFolder folder;
    std::vector<pid_t> processes;
    for (int process = 0; process < 6; ++process) {
        processes.push_back(StartProcess([=] {
            const std::string name = "process" + std::to_string(process);
            for (int i = 0; i <= 300; ++i) Preferences::SetWhole(name, i);
            // All six must end up with the same key for secrets, whoever makes it first, or the
            // parent could not read what the others wrote.
            Secrets::SetText(name, name);
        }));
    }
    for (const pid_t process : processes) waitpid(process, nullptr, 0);
    const LogLines log;
    for (int process = 0; process < 6; ++process) {
        const std::string name = "process" + std::to_string(process);
        // Each process writes to a name of its own, so the last value must be 300 however their
        // writes interleave.
        EXPECT_EQ(Preferences::Whole(name), 300);
        EXPECT_EQ(Secrets::Text(name), name);
    }
    EXPECT_THAT(log.lines, ElementsAre());
}
