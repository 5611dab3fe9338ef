#include "engine/store/DatabaseFile.h"

#include "engine/store/LogKeeper.h"
#include "engine/store/RemainingRows.h"
#include "engine/store/StoredValues.h"
#include "engine/text/Log.h"

#include <fmt/ranges.h>
#include <map>
#include <sqlite3.h>
#include <string_view>
#include <vector>

namespace fs = std::filesystem;

namespace {

constexpr int longestWait = 2000; // milliseconds, while another process writes

// A change adds whole pages to the log beside the file, so they are small. Taking the log over into the file
// costs milliseconds that a frame does not have: this is done when the file is opened or closed, and in
// between only if the log has grown to 16 megabytes. Where so much is written, a LogKeeper does it.
//
// The files beside it stay when it is closed, the log without a byte: SQLite could not make them anew on a
// full disk, and would read nothing then.
constexpr const char* settings = "PRAGMA page_size = 1024;"
                                 "PRAGMA journal_mode = WAL;"
                                 "PRAGMA synchronous = NORMAL;"
                                 "PRAGMA secure_delete = ON;" // what was removed is not found again
                                 "PRAGMA wal_autocheckpoint = 16384;"
                                 "PRAGMA journal_size_limit = 0;";

void CheckWhole(sqlite3* file) {
    const auto check = [](void*, int, char** result, char**) {
        return std::string_view(*result) == "ok" ? 0 : 1;
    };
    const int code = sqlite3_exec(file, "PRAGMA quick_check(1)", check, nullptr, nullptr);
    if (code == SQLITE_ABORT) throw DamagedFile("its pages do not fit together");
    CheckFile(file, code);
}

void RemoveLog(const fs::path& path) {
    fs::remove(path.string() + "-wal");
    fs::remove(path.string() + "-shm");
}
void RemoveWithLog(const fs::path& path) {
    fs::remove(path);
    RemoveLog(path);
}

// The rows with their tables in a new file. It tells what is missing there.
class Remains {
public:
    explicit Remains(const fs::path& path) : file(path) {
        file.onLoss = [this] { isKept = false; };
    }

    void Keep(const std::vector<RemainingRow>& rows) {
        {
            const DatabaseFile::Together together(file);
            for (const RemainingRow& row : rows) Keep(row);
        }
        const int result =
            sqlite3_wal_checkpoint_v2(file.Handle(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
        if (!isKept || result != SQLITE_OK) throw std::runtime_error("there is no room to mend it");
    }

    std::string Missing() const {
        std::vector<std::string> missing;
        for (const auto& [name, table] : tables) {
            const auto kept = static_cast<std::int64_t>(table.values.All().size());
            if (table.size < kept) missing.push_back(fmt::format("an unknown number of {}", name));
            if (table.size > kept) {
                missing.push_back(fmt::format("{} of {} {}", table.size - kept, table.size, name));
            }
        }
        if (tables.empty()) return "all";
        return missing.empty() ? "nothing" : fmt::format("{}", fmt::join(missing, ", "));
    }

private:
    struct Table {
        StoredValues values;
        std::int64_t size = -1; // in the damaged file, if that still tells
    };

    void Keep(const RemainingRow& row) {
        const std::string_view name = std::string_view(row.mark).substr(0, row.mark.find(' '));
        if (row.mark == StoredValues::markOfCounts) {
            if (const auto* size = std::get_if<std::int64_t>(&row.value)) Find(row.key).size = *size;
        } else if (row.mark == StoredValues::Mark(name, row.key, row.value)) {
            Find(name).values.Set(row.key, row.value);
        }
    }
    Table& Find(std::string_view name) {
        const auto [table, isNew] = tables.try_emplace(std::string(name));
        if (isNew) table->second.values.Open(file, table->first);
        return table->second;
    }

    DatabaseFile file;
    bool isKept = true;
    std::map<std::string, Table> tables;
};

}

DatabaseFile::DatabaseFile(const fs::path& path) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(path.c_str(), &opened);
    handle.reset(opened);
    CheckFile(opened, result);
    sqlite3_busy_timeout(opened, longestWait);
    int stays = 1;
    sqlite3_file_control(opened, nullptr, SQLITE_FCNTL_PERSIST_WAL, &stays);
    CheckWhole(opened);
    CheckFile(opened, sqlite3_exec(opened, settings, nullptr, nullptr, nullptr));
    sqlite3_wal_checkpoint(opened, nullptr); // as much as other processes allow
}

void DatabaseFile::Close::operator()(sqlite3* file) const {
    sqlite3_close(file);
}

void DatabaseFile::KeepInMemory(int megabytes) const {
    Run(fmt::format("PRAGMA cache_size = {}", -1000 * megabytes).c_str());
}

void DatabaseFile::Mend(const fs::path& path, std::string_view damage) {
    LogKeeper::TakeOver(path); // the last changes may only be there
    const fs::path mended = path.string() + ".mended";
    RemoveWithLog(mended); // of a process that was killed meanwhile
    std::string missing;
    {
        Remains remains(mended);
        remains.Keep(FindRemainingRows(path));
        missing = remains.Missing();
    }
    fs::path aside = path;
    aside.replace_extension(".damaged.db");
    fs::copy_file(path, aside, fs::copy_options::overwrite_existing);
    for (const fs::path& each : {path, mended}) RemoveLog(each);
    fs::rename(mended, path); // so there is a file at any moment
    Log::Error("{} was damaged ({}) and is mended. Missing: {}. The old one is kept as {}.", path.string(),
               damage, missing, aside.filename().string());
}

bool DatabaseFile::CheckKept(int result) const {
    if (result == SQLITE_OK || result == SQLITE_DONE) return true;
    Log::Error("A change could not be kept: {}", sqlite3_errmsg(Handle()));
    if (onLoss) onLoss();
    return false;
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
