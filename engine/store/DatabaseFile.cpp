#include "engine/store/DatabaseFile.h"

#include "engine/store/StoredValues.h"
#include "engine/text/Log.h"

#include <sqlite3.h>
#include <string_view>

namespace fs = std::filesystem;

namespace {

constexpr int longestWait = 2000; // milliseconds, while another process writes

// A change adds whole pages to the log beside the file, so they are small. Taking the log over into the file
// costs milliseconds that a frame does not have: this is done when the file is opened or closed, and in
// between only if the log has grown to 16 megabytes.
constexpr const char* settings = "PRAGMA page_size = 1024;"
                                 "PRAGMA journal_mode = WAL;"
                                 "PRAGMA synchronous = NORMAL;"
                                 "PRAGMA wal_autocheckpoint = 16384;";

void CheckWhole(sqlite3* file) {
    const auto check = [](void*, int, char** result, char**) {
        return std::string_view(*result) == "ok" ? 0 : 1;
    };
    const int code = sqlite3_exec(file, "PRAGMA quick_check(1)", check, nullptr, nullptr);
    if (code == SQLITE_ABORT) throw DamagedFile("its pages do not fit together");
    CheckFile(file, code);
}

}

DatabaseFile::DatabaseFile(const fs::path& path) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(path.c_str(), &opened);
    handle.reset(opened);
    CheckFile(opened, result);
    sqlite3_busy_timeout(opened, longestWait);
    CheckWhole(opened);
    CheckFile(opened, sqlite3_exec(opened, settings, nullptr, nullptr, nullptr));
    sqlite3_wal_checkpoint(opened, nullptr); // as much as other processes allow
}

void DatabaseFile::Close::operator()(sqlite3* file) const {
    sqlite3_close(file);
}

void DatabaseFile::PutAside(const fs::path& path) {
    fs::path aside = path;
    aside.replace_extension(".damaged.db");
    std::error_code ignored;
    fs::rename(path, aside, ignored);
    fs::rename(path.string() + "-wal", aside.string() + "-wal", ignored);
    fs::remove(path.string() + "-shm", ignored);
}

void DatabaseFile::CheckKept(int result) const {
    if (result == SQLITE_OK || result == SQLITE_DONE) return;
    Log::Error("A change could not be kept: {}", sqlite3_errmsg(Handle()));
    if (onLoss) onLoss();
}

void DatabaseFile::Run(const char* command) const {
    CheckKept(sqlite3_exec(Handle(), command, nullptr, nullptr, nullptr));
}

DatabaseFile::Together::Together(const DatabaseFile& file) {
    if (!file.Handle() || !sqlite3_get_autocommit(file.Handle())) return;
    outermost = &file;
    outermost->Run("BEGIN IMMEDIATE");
}

DatabaseFile::Together::~Together() {
    if (outermost) outermost->Run("COMMIT");
}
