#pragma once
#include <filesystem>
#include <functional>
#include <string>

// The games on this computer share one server: the first one starts it, later ones find it, and it ends with
// the last one. One that is started by hand takes its place. They meet in its data folder, which no two
// servers have at a time.
class SharedServer {
public:
    explicit SharedServer(std::filesystem::path folder); // throws UnusableData
    ~SharedServer();
    SharedServer(const SharedServer&) = delete;
    SharedServer& operator=(const SharedServer&) = delete;

    // False if another process runs it. Who gets true runs it, also in a fork of his.
    bool Claim();
    void Announce(const std::string& address) const;
    // Nobody finds it any more. False if a game has come meanwhile, and it has to go on.
    bool Retire();
    // Empty if it does not come up in time, or no longer can.
    std::string AwaitAddress(const std::function<bool()>& canCome = {}) const;

    // By the numbers of their processes.
    void AddGame(int process) const;
    bool HasGames() const;

private:
    const std::filesystem::path folder;
    int lock;
};
