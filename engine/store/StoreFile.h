#pragma once
#include "engine/store/DatabaseFile.h"
#include "engine/store/StoredValues.h"

#include <filesystem>
#include <memory>
#include <string>

// The file in which the game keeps its preferences and its secrets, opened when something in it is first
// asked for. If it is damaged, what can still be read is kept. Several processes may have it open; each sees
// the others' changes when it starts again.
class StoreFile {
public:
    ~StoreFile();
    StoreFile(const StoreFile&) = delete;
    StoreFile& operator=(const StoreFile&) = delete;

    static StoredValues& Preferences() { return Get().preferences; }
    static StoredValues& Secrets() { return Get().secrets; }
    // With which the secrets are enciphered. It is made on the first run, in a file that only its owner may
    // read.
    static const std::string& Key() { return Get().key; }

    // The next use opens it again.
    static void Close();

private:
    StoreFile() = default; // without a file
    explicit StoreFile(const std::filesystem::path& path);

    static StoreFile& Get();
    static std::unique_ptr<StoreFile> OpenOrMend();

    DatabaseFile file;
    StoredValues preferences;
    StoredValues secrets;
    std::string key;
};
