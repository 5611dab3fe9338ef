/*
 * Strains the store in two ways: it takes 40 MB of writes while SQLite can open no further file
 * and then while somebody reads, and it loses an account between two runs of a server. The first
 * test runs in real time, the second on the fixture's stepped clock.
 */
#include "server/ServerStore.h"
#include "tests/server/ServerTest.h"

#include <sqlite3.h>
#include <thread>

namespace {

using ServerStoreTest = ServerTest;

// As when players have all files that the system allows.
int OpenNothing(sqlite3_vfs*, const char*, sqlite3_file* file, int, int*) {
    // SQLite closes even a file that failed to open if its methods are set, so null is needed
    // here.
    file->pMethods = nullptr;
    return SQLITE_CANTOPEN;
}

}

// By itself it would grow until the disk is full, and a copy of the file would be empty.
TEST(ServerStore, takes_its_log_over_into_the_file_and_waits_for_nobody_who_reads_there) {
    using Time = std::chrono::steady_clock;
    constexpr std::size_t size = 40 << 20;
    const DataFolder folder;
    ServerStore store(folder.path);
    const std::string path = folder.path / "server.db";
    const auto changeALot = [&](char letter) {
        // Forty values of 1,048,576 bytes make 41,943,040, which the main file reaches only when
        // the log has moved into it.
        for (int i = 0; i < 40; ++i) store.accounts.Set(std::to_string(i), std::string(size / 40, letter));
    };
    sqlite3_vfs& files = *sqlite3_vfs_find(nullptr);
    const auto open = std::exchange(files.xOpen, &OpenNothing);
    changeALot('a');
    const Time::time_point start = Time::now();
    while (std::filesystem::file_size(path) < size && Time::now() < start + std::chrono::minutes(2))
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    // Put back before the check, since a failed ASSERT leaves the test and the whole process
    // shares this VFS.
    files.xOpen = open;
    ASSERT_GE(std::filesystem::file_size(path), size);

    sqlite3* reader = nullptr;
    ASSERT_EQ(sqlite3_open(path.c_str(), &reader), SQLITE_OK);
    sqlite3_exec(reader, "BEGIN; SELECT count(*) FROM accounts", nullptr, nullptr, nullptr);
    changeALot('b');
    Time::duration longest{};
    for (int i = 0; i < 30; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        const Time::time_point before = Time::now();
        store.accounts.Set("0", std::to_string(i));
        longest = std::max(longest, Time::now() - before);
    }
    EXPECT_LT(longest, std::chrono::seconds(20));
    sqlite3_close(reader);
}

TEST_F(ServerStoreTest, that_has_lost_an_account_takes_nobody_else_along) {
    const Own<ScriptedPlayer> ana = Guest("Ana"), bob = Guest("Bob");
    for (ScriptedPlayer* player : {ana.get(), bob.get()}) Choose(*player, roomForTwo);
    EXPECT_TRUE(WaitUntil(60, [&] { return ana->moves > 0 && bob->moves > 0; }));
    Stop();
    // This temporary store closes at the end of the line, before the new server opens the same
    // folder.
    ServerStore(folder.path / "server").accounts.Remove(bob->id);
    Restart();

    const int moves = ana->moves;
    EXPECT_TRUE(WaitUntil(300, [&] { return ana->moves > moves + 2; })) << "a bot has his seat";
}
