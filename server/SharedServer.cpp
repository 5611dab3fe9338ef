/*
 * Lets processes agree on one server through files in a folder. A lock on server.lock says who
 * runs it, the file address says where it is, and a file for each game says who still needs it.
 * The server calls Claim, then Announce, and in the end Retire. A game has to call AddGame before
 * it looks for the address, or Retire may miss it.
 */
#include "server/SharedServer.h"

#include "engine/store/Files.h"
#include "server/ServerStore.h"

#include <charconv>
#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <system_error>
#include <thread>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

constexpr std::chrono::milliseconds lookAgain(10);
// With 10 milliseconds between them, about a minute.
constexpr int looks = 6000; // a busy computer takes long to start it

constexpr std::string_view gameFile = "game-"; // and the number of its process

bool IsRunning(int process) {
    // Signal 0 is not delivered, it only asks. EPERM means that the process exists but belongs to
    // another user.
    return kill(process, 0) == 0 || errno == EPERM;
}

}

SharedServer::SharedServer(fs::path newFolder) : folder(std::move(newFolder)) {
    std::error_code error;
    fs::create_directories(folder, error);
    // The lock survives a fork, which shares the open file, but O_CLOEXEC closes it in a program
    // started by exec.
    lock = open((folder / "server.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (lock >= 0) return;
    error.assign(errno, std::generic_category());
    throw UnusableData(fmt::format("The data in {} cannot be used: {}", folder.string(), error.message()));
}

SharedServer::~SharedServer() {
    close(lock);
}

bool SharedServer::Claim() {
    if (flock(lock, LOCK_EX | LOCK_NB) != 0) return false;
    fs::remove(folder / "address"); // of one that was killed
    return true;
}

void SharedServer::Announce(const std::string& address) const {
    Files::Write(folder / "address", address);
}

bool SharedServer::Retire() {
    fs::remove(folder / "address");
    if (HasGames()) return false; // one may have read it
    // Whoever came while the lock was held could not claim it, so the games are counted again
    // after it is free. If one is there, the server takes the lock back and goes on; if another
    // process was faster, it can end. After a false the address is still gone until Announce is
    // called.
    flock(lock, LOCK_UN);
    return !HasGames() || !Claim(); // one may wait for it
}

std::string SharedServer::AwaitAddress(const std::function<bool()>& canCome) const {
    for (int look = 0; look < looks; ++look) {
        // Looks before it asks canCome, so an address that is already there counts in any case.
        if (const auto address = Files::Read(folder / "address")) return *address;
        if (canCome && !canCome()) return {};
        std::this_thread::sleep_for(lookAgain);
    }
    return {};
}

void SharedServer::AddGame(int process) const {
    Files::Write(folder / fmt::format("{}{}", gameFile, process), "");
}

bool SharedServer::HasGames() const {
    bool hasGames = false;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        const std::string name = entry.path().filename();
        if (!name.starts_with(gameFile)) continue;
        int process = 0;
        // Without a number behind the prefix, process stays 0 and the file is removed.
        std::from_chars(name.data() + gameFile.size(), name.data() + name.size(), process);
        if (process > 0 && IsRunning(process)) {
            // The loop goes on after a hit, so that the files of all ended games are cleared away.
            hasGames = true;
        } else {
            fs::remove(entry.path());
        }
    }
    return hasGames;
}
