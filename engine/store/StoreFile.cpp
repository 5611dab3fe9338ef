/*
 * Opens the one store of this process on first use and holds it in opened until Close. Under a
 * lock against other processes, OpenOrMend opens the database, has it mended if it is damaged, and
 * reads or makes the key. If the file cannot be opened, the values live in memory alone and
 * callers still get a store.
 */
#include "engine/store/StoreFile.h"

#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <fcntl.h>
#include <sodium.h>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

// Held while the files are opened or made, since another process may be starting too.
class DataFolderLock {
public:
    DataFolderLock() {
        std::error_code ignored;
        fs::create_directories(Files::DataFolder(), ignored);
        handle = open((Files::DataFolder() / "store.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        // Waits while another process holds the lock. Closing the handle releases it, and so does
        // the end of the process.
        flock(handle, LOCK_EX);
    }
    ~DataFolderLock() { close(handle); }
    DataFolderLock(const DataFolderLock&) = delete;
    DataFolderLock& operator=(const DataFolderLock&) = delete;

private:
    int handle;
};

std::unique_ptr<StoreFile> opened;

std::string ReadOrMakeKey() {
    const fs::path file = Files::DataFolder() / "store.key";
    // A key of another length is replaced, and secrets enciphered with the former one can then no
    // longer be read.
    if (const auto kept = Files::Read(file); kept && kept->size() == crypto_secretbox_KEYBYTES) return *kept;
    std::string key(crypto_secretbox_KEYBYTES, '\0');
    randombytes_buf(key.data(), key.size());
    if (!Files::Write(file, key))
        Log::Error("The key of the secrets cannot be kept: they last until the game ends.");
    return key;
}

}

StoreFile::StoreFile(const fs::path& path) : file(path) {
    preferences.Open(file, "preferences");
    secrets.Open(file, "secrets");
}

StoreFile::~StoreFile() {
    // The last attempt to write what is still unkept, made while the statements and the file are
    // there.
    preferences.KeepRest();
    secrets.KeepRest();
}

std::unique_ptr<StoreFile> StoreFile::OpenOrMend() {
    const DataFolderLock lock;
    const fs::path path = Files::DataFolder() / "store.db";
    // This store without a file stays in place if opening throws, since reset is reached only with
    // a finished one.
    std::unique_ptr<StoreFile> store(new StoreFile);
    for (int attempt = 0; attempt < 2; ++attempt) {
        try {
            store.reset(new StoreFile(path));
            break;
        } catch (const DamagedFile& error) {
            // The members of the half-made store are already destroyed here. The second pass opens
            // the mended file; if that fails too, the loop ends and the store has no file.
            DatabaseFile::Mend(path, error.what());
        } catch (const std::exception& error) {
            Log::Error("The preferences cannot be opened ({}): they last until the game ends.", error.what());
            break;
        }
    }
    // Still under the lock, or two processes on their first run could each make a key.
    store->key = ReadOrMakeKey();
    return store;
}

StoreFile& StoreFile::Get() {
    if (!opened) opened = OpenOrMend();
    return *opened;
}

// Ends the references that Preferences, Secrets and Key have given, and the pointers from Find.
void StoreFile::Close() {
    opened = nullptr;
}
