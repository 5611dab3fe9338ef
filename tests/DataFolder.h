#pragma once
#include "engine/store/Files.h"
#include "engine/store/StoreFile.h"

#include <cstdlib>
#include <filesystem>

// An empty data folder, as on a device on which the game was never started.
class DataFolder {
public:
    DataFolder() : path(std::filesystem::temp_directory_path() / "pipwright-XXXXXX") {
        std::string name = path.string();
        path = mkdtemp(name.data());
        Files::SetDataFolder(path);
    }
    ~DataFolder() {
        StoreFile::Close();
        std::filesystem::remove_all(path);
    }
    DataFolder(const DataFolder&) = delete;
    DataFolder& operator=(const DataFolder&) = delete;

    // What the game kept is read again, as at its next start.
    void Restart() const { StoreFile::Close(); }

    std::filesystem::path path;
};
