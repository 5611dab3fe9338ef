#include "engine/store/StoreFile.h"

#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <fcntl.h>
#include <sodium.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

constexpr int longestWait = 2000; // milliseconds, while another process writes

// A change adds whole pages to the log beside the file, so they are small. Taking the log over into the file
// costs milliseconds that a frame does not have: this is done when the file is opened or closed, and in
// between only if the log has grown to 16 megabytes.
constexpr const char* settings =
    "PRAGMA page_size = 1024;"
    "PRAGMA journal_mode = WAL;"
    "PRAGMA synchronous = NORMAL;"
    "PRAGMA wal_autocheckpoint = 16384;"
    "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID;"
    "CREATE TABLE IF NOT EXISTS secrets (key TEXT PRIMARY KEY, value) WITHOUT ROWID;";

void CheckWhole(sqlite3* file) {
    const auto check = [](void*, int, char** result, char**) {
        return std::string_view(*result) == "ok" ? 0 : 1;
    };
    const int code = sqlite3_exec(file, "PRAGMA quick_check(1)", check, nullptr, nullptr);
    if (code == SQLITE_ABORT) throw DamagedFile("its pages do not fit together");
    CheckFile(file, code);
}

// Held while the files are opened or made, since another process may be starting too.
class DataFolderLock {
public:
    DataFolderLock() {
        std::error_code ignored;
        fs::create_directories(Files::DataFolder(), ignored);
        handle = open((Files::DataFolder() / "store.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        flock(handle, LOCK_EX);
    }
    ~DataFolderLock() { close(handle); }
    DataFolderLock(const DataFolderLock&) = delete;
    DataFolderLock& operator=(const DataFolderLock&) = delete;

private:
    int handle;
};

std::unique_ptr<StoreFile> opened;

void PutAside(const fs::path& path) {
    const fs::path aside = Files::DataFolder() / "store.damaged.db";
    std::error_code ignored;
    fs::rename(path, aside, ignored);
    fs::rename(path.string() + "-wal", aside.string() + "-wal", ignored);
    fs::remove(path.string() + "-shm", ignored);
}

std::string ReadOrMakeKey() {
    const fs::path file = Files::DataFolder() / "store.key";
    if (const auto kept = Files::Read(file); kept && kept->size() == crypto_secretbox_KEYBYTES) return *kept;
    std::string key(crypto_secretbox_KEYBYTES, '\0');
    randombytes_buf(key.data(), key.size());
    if (!Files::Write(file, key))
        Log::Error("The key of the secrets cannot be kept: they last until the game ends.");
    return key;
}

}

void StoreFile::CloseFile::operator()(sqlite3* file) const {
    sqlite3_close(file);
}

StoreFile::StoreFile(const std::string& path) {
    sqlite3* handle = nullptr;
    const int result = sqlite3_open(path.c_str(), &handle);
    file.reset(handle);
    CheckFile(handle, result);
    sqlite3_busy_timeout(handle, longestWait);
    CheckWhole(handle);
    CheckFile(handle, sqlite3_exec(handle, settings, nullptr, nullptr, nullptr));
    preferences.Open(handle, "preferences");
    secrets.Open(handle, "secrets");
    sqlite3_wal_checkpoint(handle, nullptr); // as much as other processes allow
}

std::unique_ptr<StoreFile> StoreFile::OpenOrStartAfresh() {
    const DataFolderLock lock;
    const fs::path path = Files::DataFolder() / "store.db";
    std::unique_ptr<StoreFile> store(new StoreFile);
    for (int attempt = 0; attempt < 2; ++attempt) {
        try {
            store.reset(new StoreFile(path));
            break;
        } catch (const DamagedFile& error) {
            Log::Error("The preferences are damaged ({}) and put aside: the game starts afresh.",
                       error.what());
            PutAside(path);
        } catch (const std::exception& error) {
            Log::Error("The preferences cannot be opened ({}): they last until the game ends.", error.what());
            break;
        }
    }
    store->key = ReadOrMakeKey();
    return store;
}

StoreFile& StoreFile::Get() {
    if (!opened) opened = OpenOrStartAfresh();
    return *opened;
}

void StoreFile::Close() {
    opened = nullptr;
}
