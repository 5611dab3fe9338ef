#include "server/ServerStore.h"

#include "engine/text/Log.h"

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

}

ServerStore::ServerStore(const std::filesystem::path& folder) : file(OpenOrStartAfresh(folder)) {
    accounts.Open(file.Handle(), "accounts");
    tables.Open(file.Handle(), "tables");
    waiting.Open(file.Handle(), "waiting");
    localRooms.Open(file.Handle(), "localRooms");
}
