#pragma once
#include <condition_variable>
#include <mutex>
#include <stop_token>
#include <string>
#include <thread>

class DatabaseFile;
struct sqlite3;

// Takes the log beside a DatabaseFile over into the file while others go on changing it. With thousands of
// players that is much to write, for which a server's frame has no time.
class LogKeeper {
public:
    // The file has to stay open as long as it lives.
    explicit LogKeeper(const DatabaseFile& file);

    // Once, and empties it if others who use the file allow: of an empty log nothing can be damaged.
    static void TakeOver(const std::string& path);

private:
    void Run(const std::stop_token& end, sqlite3* file);

    const std::string path;
    std::mutex mutex;
    std::condition_variable_any wait;
    std::jthread thread; // ends first
};
