#pragma once
#include "engine/store/DatabaseFile.h"
#include "engine/store/StoredValues.h"

#include <filesystem>
#include <string_view>

// What the server knows again after a restart, as the JSON of records by their ids. A change is kept before
// the player hears of it; if it cannot be, the server ends.
class ServerStore {
public:
    // The folder is made if needed. Throws if the file in it cannot be opened; a damaged one is put aside.
    explicit ServerStore(const std::filesystem::path& folder);

    // While the returned value lives, changes are kept together or not at all: money never goes from one
    // account without coming to where it goes.
    DatabaseFile::Together ChangeTogether() const { return DatabaseFile::Together(file); }

private:
    DatabaseFile file;

public:
    StoredValues accounts;
    StoredValues tables;
    StoredValues tournaments;
    StoredValues waiting; // for a table: the rooms by the players
    StoredValues localRooms;
};
