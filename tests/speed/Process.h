/*
 * Forks a child that runs an action, tells how much processor time it has used, and kills it when
 * the object goes. RunServer is such an action, which puts the server's program in place of the
 * child.
 */
#pragma once
#include "engine/store/Files.h"

#include <csignal>
#include <ctime>
#include <fcntl.h>
#include <filesystem>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

// Does something beside this process, until it is let go.
class Process {
public:
    template<class Action>
    explicit Process(Action action) : id(fork()) {
        if (id != 0) return;
        action();
        // Reached if the action returns, as when execl fails. The destructors and exit handlers
        // copied from the parent must not run here.
        _exit(1);
    }
    ~Process() {
        kill(id, SIGKILL);
        // Collects the killed child, so that no zombie stays.
        waitpid(id, nullptr, 0);
    }
    Process(const Process&) = delete;
    Process& operator=(const Process&) = delete;

    double SecondsWorked() const {
        clockid_t clock{};
        timespec time{};
        clock_getcpuclockid(id, &clock);
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
    }

private:
    const pid_t id;
};

// The game's server takes the place of the process. SharedServer finds it by its folder.
inline void RunServer(const std::filesystem::path& folder) {
    const std::string program = Files::ResourceFolder().parent_path() / "pipwright-server";
    const std::string data = folder / "server";
    const std::string log = folder / "log";
    const int file = open(log.c_str(), O_WRONLY | O_CREAT, 0600);
    dup2(file, STDOUT_FILENO);
    dup2(file, STDERR_FILENO);
    execl(program.c_str(), program.c_str(), "--port", "0", "--data", data.c_str(), "--relay",
          "X-Forwarded-For", nullptr);
}
