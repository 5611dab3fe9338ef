#pragma once
#include <condition_variable>
#include <mutex>
#include <stop_token>
#include <string>
#include <thread>

class DatabaseFile;

// Takes the log beside a DatabaseFile over into the file while others go on changing it. With thousands of
// players that is much to write, for which a server's frame has no time.
class LogKeeper {
public:
    // The file has to stay open as long as it lives.
    explicit LogKeeper(const DatabaseFile& file);

    // Once, as much as others who use the file allow. Of an empty log nothing can be damaged.
    static void TakeOver(const std::string& path, bool isToBeEmpty);

private:
    void Run(const std::stop_token& end);

    const std::string path;
    std::mutex mutex;
    std::condition_variable_any wait;
    std::jthread thread; // ends first
};
