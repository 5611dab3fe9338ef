#pragma once
#include "engine/store/DatabaseFile.h"
#include "engine/store/LogKeeper.h"
#include "engine/store/StoredValues.h"

#include <filesystem>
#include <optional>
#include <stdexcept>

struct UnusableData : std::runtime_error {
    using runtime_error::runtime_error;
};

// What the server knows again after a restart, as the JSON of records by their ids. A change is kept before
// the player hears of it; if it cannot be, the server ends.
class ServerStore {
public:
    // The folder is made if needed. Throws UnusableData if nothing can be kept there. Of a damaged file all
    // is kept that can still be read.
    explicit ServerStore(const std::filesystem::path& folder);

    // While the returned value lives, changes are kept together or not at all: money never goes from one
    // account without coming to where it goes.
    DatabaseFile::Together ChangeTogether() const { return DatabaseFile::Together(file); }

private:
    void Open(const std::filesystem::path& path);
    void Close();

    DatabaseFile file;
    std::optional<LogKeeper> logKeeper;

public:
    StoredValues accounts;
    StoredValues tables;
    StoredValues tournaments;
    StoredValues waiting; // for a table: the rooms by the players
    StoredValues localRooms;
};
