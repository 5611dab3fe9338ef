/*
 * Checks that a database file keeps its promises when a process dies or a part of the file is
 * ruined. One test ends a process in the middle of grouped changes and counts what is left. The
 * other overwrites one block at a time in copies of a sound file, mends each copy and compares the
 * values found with those stored.
 */
#include "engine/store/DatabaseFile.h"
#include "engine/store/StoredValues.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <fmt/format.h>
#include <fstream>
#include <gmock/gmock.h>
#include <limits>
#include <unistd.h>

namespace {

// As the game and its server do it.
StoredValues::Values OpenOrMend(const std::filesystem::path& path) {
    // The file is closed again when this returns or throws, so Mend never works on one that is
    // still open here.
    const auto open = [&] {
        const DatabaseFile file(path);
        StoredValues accounts;
        accounts.Open(file, "accounts");
        return accounts.All();
    };
    try {
        return open();
    } catch (const DamagedFile& error) {
        DatabaseFile::Mend(path, error.what());
        // Not guarded a second time: a file still damaged after mending fails the test.
        return open();
    }
}

}

TEST(DatabaseFile, keeps_changes_together_or_not_at_all) {
    const DataFolder folder;
    const std::filesystem::path path = folder.path / "bank.db";
    const auto count = [&] {
        const DatabaseFile file(path);
        StoredValues accounts;
        accounts.Open(file, "accounts");
        return accounts.All().size();
    };
    const auto pay = [&](bool isKilled) {
        const DatabaseFile file(path);
        StoredValues accounts;
        accounts.Open(file, "accounts");
        const DatabaseFile::Together together(file);
        accounts.Set("ana", std::int64_t(-100));
        {
            // The end of the inner group must not keep anything by itself, or "bob" would survive
            // the kill below.
            const DatabaseFile::Together inner(file);
            accounts.Set("bob", std::int64_t(100));
        }
        // Leaves without running destructors, so the outer group never ends and neither value may
        // be kept.
        if (isKilled) _exit(0);
    };
    // Runs in a child process, while the file it leaves behind is counted in this one.
    EXPECT_EXIT(pay(true), testing::ExitedWithCode(0), "");
    EXPECT_EQ(count(), 0);
    pay(false);
    EXPECT_EQ(count(), 2);
}

TEST(DatabaseFile, loses_with_a_block_only_the_values_in_it) {
    constexpr int size = 300, blockSize = 4096;
    const DataFolder folder;
    const std::filesystem::path whole = folder.path / "whole.db", damaged = folder.path / "bank.db";
    StoredValues::Values kept;
    {
        const DatabaseFile file(whole);
        StoredValues accounts, others;
        accounts.Open(file, "accounts");
        others.Open(file, "others");
        const DatabaseFile::Together together(file);
        for (int i = 0; i < size; ++i) {
            // 7919 and 300 share no factor, so each key comes up exactly once but in scattered
            // order: 0, 119, 238, 57 and so on.
            const std::string key = fmt::format("player{}", i * 7919 % size);
            // Leaves replaced and removed values behind in the file; if mending brought one back,
            // the comparison with kept would show it.
            accounts.Set(key, "gone");
            if (i % 10 == 0) accounts.Remove(key);
            // Lengths run from 0 to 5083 bytes, so the longest values do not fit into one block.
            accounts.Set(key, std::string(static_cast<std::size_t>(i * 17), static_cast<char>('a' + i % 26)));
            others.Set(key, "of another table");
        }
        accounts.Set("player1", std::numeric_limits<std::int64_t>::min() + 7);
        accounts.Set("player2", std::int64_t(-300));
        accounts.Set("player3", 0.1);
        accounts.Set("player4", std::numeric_limits<double>::quiet_NaN());
        kept = accounts.All();
        kept.erase("player4"); // which is like nothing else
    }
    const auto blocks = static_cast<int>(std::filesystem::file_size(whole) / blockSize);
    // Takes blocks 0 to 3 one by one, then every eleventh: 14, 25 and so on. Even ones are filled
    // with zeros, odd ones with 0x5a.
    for (int block = 0; block < blocks; block += block < 3 ? 1 : 11) {
        std::filesystem::copy_file(whole, damaged, std::filesystem::copy_options::overwrite_existing);
        // Opened for reading as well, because writing alone would empty the file first.
        std::fstream stream(damaged, std::ios::in | std::ios::out | std::ios::binary);
        stream.seekp(block * blockSize);
        stream << std::string(blockSize, block % 2 ? '\x5a' : '\0') << std::flush;

        const LogLines log;
        StoredValues::Values found = OpenOrMend(damaged);
        // If more than 300 were found, this would wrap round to a huge number and fail the next
        // check too.
        const std::size_t missing = size - found.size();
        EXPECT_LT(missing, 30) << "block " << block;
        found.erase("player4");
        for (const auto& [key, value] : found) EXPECT_EQ(value, kept[key]);
        ASSERT_EQ(log.lines.size(), 1u);
        if (missing > 0) {
            EXPECT_THAT(log.lines[0],
                        testing::AnyOf(testing::HasSubstr(fmt::format("{} of 300 accounts", missing)),
                                       testing::HasSubstr("unknown number of accounts")));
        }
        EXPECT_EQ(OpenOrMend(damaged).size(), size - missing) << "and then it is whole";
        // Still the one line from before, so the second opening had nothing to mend.
        EXPECT_EQ(log.lines.size(), 1u);
    }
}
