/*
 * Opens one database file with a set of records for each kind of thing the server keeps. The
 * constructor mends a damaged file and tries once more; standard exceptions that are left over
 * reach the caller as UnusableData.
 */
#include "server/ServerStore.h"

#include "engine/text/Log.h"

#include <cstdlib>
#include <fmt/format.h>

namespace {

constexpr int megabytesInMemory = 64;

// Before anybody hears that his change is kept.
[[noreturn]] void EndServer() {
    Log::Error("The server ends: it cannot keep what players do.");
    // Leaves at once, without destructors or exit handlers.
    std::_Exit(EXIT_FAILURE);
}

}

ServerStore::ServerStore(const std::filesystem::path& folder) {
    const std::filesystem::path path = folder / "server.db";
    try {
        std::filesystem::create_directories(folder);
        try {
            Open(path);
        } catch (const DamagedFile& error) {
            // Lets go of the half-opened file before it is mended and opened anew.
            Close();
            DatabaseFile::Mend(path, error.what());
            Open(path);
        }
        logKeeper.emplace(file);
    } catch (const std::exception& error) {
        throw UnusableData(fmt::format("The data in {} cannot be used: {}", folder.string(), error.what()));
    }
}

void ServerStore::Open(const std::filesystem::path& path) {
    file = DatabaseFile(path);
    // Set before the records are opened, so that a loss is answered from then on.
    file.onLoss = &EndServer;
    file.KeepInMemory(megabytesInMemory);
    accounts.Open(file, "accounts");
    tables.Open(file, "tables");
    tournaments.Open(file, "tournaments");
    waiting.Open(file, "waiting");
    localRooms.Open(file, "localRooms");
}

void ServerStore::Close() {
    // The records go before the file that they were opened in.
    for (StoredValues* values : {&accounts, &tables, &tournaments, &waiting, &localRooms}) *values = {};
    file = {};
}
