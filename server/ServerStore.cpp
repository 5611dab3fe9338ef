#include "server/ServerStore.h"

#include "engine/text/Log.h"

#include <cstdlib>

namespace {

DatabaseFile OpenOrStartAfresh(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    const std::filesystem::path path = folder / "server.db";
    try {
        return DatabaseFile(path);
    } catch (const DamagedFile& error) {
        Log::Error("The accounts are damaged ({}) and put aside: the server starts afresh.", error.what());
        DatabaseFile::PutAside(path);
        return DatabaseFile(path);
    }
}

// Before anybody hears that his change is kept.
[[noreturn]] void EndServer() {
    Log::Error("The server ends: it cannot keep what players do.");
    std::_Exit(EXIT_FAILURE);
}

}

ServerStore::ServerStore(const std::filesystem::path& folder) : file(OpenOrStartAfresh(folder)) {
    file.onLoss = &EndServer;
    accounts.Open(file, "accounts");
    tables.Open(file, "tables");
    tournaments.Open(file, "tournaments");
    waiting.Open(file, "waiting");
    localRooms.Open(file, "localRooms");
}
