#include "engine/store/LogKeeper.h"

#include "engine/store/DatabaseFile.h"

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <sqlite3.h>
#include <system_error>

namespace {

constexpr std::chrono::seconds breath(1);
constexpr std::uintmax_t shortestLog = 4 << 20; // bytes; a shorter one waits until the file is closed

// Pages. Then it begins anew, for which changes have to wait until all is on the disk: a moment, but on a
// busy one it may be long.
constexpr int longestLog = 32768;
constexpr int longestWait = 60000; // milliseconds

// The same for readers, for whom the changes would wait too: they may stay for hours.
constexpr int longestWaitForReaders = 50;

}

LogKeeper::LogKeeper(const DatabaseFile& file)
    : path(sqlite3_db_filename(file.Handle(), "main")),
      thread([this](const std::stop_token& end) { Run(end); }) {
    sqlite3_busy_timeout(file.Handle(), longestWait);
    sqlite3_wal_autocheckpoint(file.Handle(), 0);
}

void LogKeeper::Run(const std::stop_token& end) {
    while (true) {
        {
            std::unique_lock lock(mutex);
            wait.wait_for(lock, end, breath, [] { return false; });
        }
        if (end.stop_requested()) return;
        std::error_code isMissing;
        const std::uintmax_t size = std::filesystem::file_size(path + "-wal", isMissing);
        if (!isMissing && size >= shortestLog) TakeOver(path);
    }
}

void LogKeeper::TakeOver(const std::string& path) {
    sqlite3* file = nullptr;
    if (sqlite3_open_v2(path.c_str(), &file, SQLITE_OPEN_READWRITE, nullptr) == SQLITE_OK) {
        sqlite3_busy_timeout(file, longestWaitForReaders);
        // Before it has read something, SQLite would take nothing over and say that it has.
        sqlite3_exec(file, "PRAGMA schema_version", nullptr, nullptr, nullptr);
        int pages = 0, taken = 0;
        sqlite3_wal_checkpoint_v2(file, nullptr, SQLITE_CHECKPOINT_PASSIVE, &pages, &taken);
        if (pages >= longestLog && taken == pages)
            sqlite3_wal_checkpoint_v2(file, nullptr, SQLITE_CHECKPOINT_RESTART, nullptr, nullptr);
    }
    sqlite3_close(file);
}
