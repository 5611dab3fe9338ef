#include "engine/store/LogKeeper.h"

#include "engine/store/DatabaseFile.h"
#include "engine/store/StoredValues.h"

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <sqlite3.h>
#include <system_error>
#include <utility>

namespace {

constexpr std::chrono::seconds breath(1);

// Bytes. A shorter one waits until the file is closed.
constexpr std::uintmax_t shortestLog = 256 << 10;
// Then it is emptied, for which changes have to wait until all is on the disk: a moment, but on a busy one it
// may be long.
constexpr std::uintmax_t longestLog = 32 << 20;
constexpr int longestWait = 60000; // milliseconds

// The same for readers, for whom the changes would wait too: they may stay for hours.
constexpr int longestWaitForReaders = 50;

struct Close {
    void operator()(sqlite3* file) const { sqlite3_close(file); }
};
using Connection = std::unique_ptr<sqlite3, Close>;

Connection Connect(const std::string& path) {
    sqlite3* file = nullptr;
    const int result = sqlite3_open_v2(path.c_str(), &file, SQLITE_OPEN_READWRITE, nullptr);
    Connection connection(file);
    CheckFile(file, result);
    sqlite3_busy_timeout(file, longestWaitForReaders);
    // Opens the log too. Else SQLite would take nothing over and say that it has.
    sqlite3_exec(file, "PRAGMA schema_version", nullptr, nullptr, nullptr);
    return connection;
}

// As much as others who use the file allow.
void TakeLogOver(sqlite3* file, bool isToBeEmpty) {
    int pages = 0, taken = 0;
    sqlite3_wal_checkpoint_v2(file, nullptr, SQLITE_CHECKPOINT_PASSIVE, &pages, &taken);
    if (isToBeEmpty && taken == pages)
        sqlite3_wal_checkpoint_v2(file, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
}

}

LogKeeper::LogKeeper(const DatabaseFile& file)
    : path(sqlite3_db_filename(file.Handle(), "main")),
      // Opened once: later, players may have all files that the system allows.
      thread([this, connection = Connect(path)](const std::stop_token& end) { Run(end, connection.get()); }) {
    sqlite3_busy_timeout(file.Handle(), longestWait);
    sqlite3_wal_autocheckpoint(file.Handle(), 0);
}

void LogKeeper::Run(const std::stop_token& end, sqlite3* file) {
    std::uintmax_t lastSize = 0;
    while (true) {
        {
            std::unique_lock lock(mutex);
            wait.wait_for(lock, end, breath, [] { return false; });
        }
        if (end.stop_requested()) return;
        std::error_code isMissing;
        const std::uintmax_t size = std::filesystem::file_size(path + "-wal", isMissing);
        if (isMissing || size < shortestLog) continue;
        const bool isQuiet = size == std::exchange(lastSize, size); // so that nobody has to wait
        TakeLogOver(file, isQuiet || size >= longestLog);
    }
}

void LogKeeper::TakeOver(const std::string& path) {
    TakeLogOver(Connect(path).get(), true);
}
