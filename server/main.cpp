#include "engine/net/Traffic.h"
#include "engine/scene/Frames.h"
#include "engine/text/Log.h"
#include "game/basics/LogProvider.h"
#include "server/ServerOptions.h"
#include "server/SharedServer.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <ctime>
#include <fcntl.h>
#include <fmt/chrono.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

using Time = std::chrono::steady_clock;

constexpr std::chrono::milliseconds frameLength(10);
constexpr double lastGoodbye = 3; // seconds after the last game, which may only have lost its line

// If its log has no room, or nobody reads it any more or for now, players play on. Whoever else writes there
// may want to wait.
void Tell(std::string_view line) {
    const std::string text =
        fmt::format("{:%Y-%m-%d %H:%M:%S} {}\n", fmt::localtime(std::time(nullptr)), line);
    const int flags = fcntl(STDERR_FILENO, F_GETFL);
    fcntl(STDERR_FILENO, F_SETFL, flags | O_NONBLOCK);
    [[maybe_unused]] const ssize_t written = write(STDERR_FILENO, text.data(), text.size());
    fcntl(STDERR_FILENO, F_SETFL, flags);
}

template<class Condition>
void RunWhile(Condition condition) {
    for (Time::time_point last = Time::now(); condition();) {
        if (!Traffic::IsBehind()) std::this_thread::sleep_for(frameLength);
        const Time::time_point now = Time::now();
        Frames::Run(std::chrono::duration<double>(now - last).count());
        last = now;
    }
}

Own<GameServer> Open(const GameServerSettings& settings) {
    Own<GameServer> server = Make<GameServer>(settings);
    Tell("The game server is at " + server->Address());
    return server;
}

// At its usual place, or at a free one if another program is there.
Own<GameServer> OpenSomewhere(GameServerSettings settings) {
    try {
        return Open(settings);
    } catch (const UnusableData&) {
        throw;
    } catch (const std::exception& error) {
        Log::Warning("Port {} cannot be used: {}", settings.port, error.what());
        settings.port = 0;
        return Open(settings);
    }
}

void RunForGames(const GameServerSettings& settings, SharedServer& shared) {
    const Own<GameServer> server = OpenSomewhere(settings);
    do {
        shared.Announce(server->Address());
        RunWhile([&] { return server->IdleTime() < lastGoodbye || shared.HasGames(); });
    } while (!shared.Retire());
}

// Until somebody ends it. The games on this computer come to it too.
int RunByHand(const GameServerSettings& settings) {
    SharedServer shared(settings.data);
    if (!shared.Claim()) {
        Log::Error("Another server is at {} with the data in {}", shared.AwaitAddress(),
                   settings.data.string());
        return 1;
    }
    Own<GameServer> server;
    try {
        server = Open(settings);
    } catch (const UnusableData&) {
        throw;
    } catch (const std::exception& error) {
        Log::Error("Port {} cannot be used: {}", settings.port, error.what());
        return 1;
    }
    shared.Announce(server->Address());
    RunWhile([] { return true; });
    return 0;
}

// Nobody waits for the process to end, and its lines go to a file.
void GoToBackground(const std::filesystem::path& log) {
    setsid();
    const int file = open(log.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    dup2(file, STDOUT_FILENO);
    dup2(file, STDERR_FILENO);
    close(file);
}

// Tells the address of the server that the games on this computer share.
int Share(const ServerOptions& options) {
    SharedServer shared(options.server.data);
    shared.AddGame(options.game);
    const std::filesystem::path log = options.server.data / "log";
    pid_t started = 0;
    if (shared.Claim() && (started = fork()) == 0) {
        GoToBackground(log);
        RunForGames(options.server, shared);
        return 0;
    }
    const std::string address =
        shared.AwaitAddress([=] { return started == 0 || waitpid(started, nullptr, WNOHANG) == 0; });
    if (address.empty()) Log::Error("The game server does not start. It tells why in {}", log.string());
    fmt::print("{}\n", address);
    return address.empty() ? 1 : 0;
}

// The rules also tell of each match, which would fill the disk.
void LogFaults() {
    std::signal(SIGPIPE, SIG_IGN); // nobody may read it any more
    Log::SetConsole(false);
    Log::AddListener([](Log::Level level, std::string_view line) {
        if (level >= Log::Level::Warning) Tell(line);
    });
}

// What it keeps is for nobody else on this computer, also in a folder that others may read.
void KeepToItself() {
    umask(S_IRWXG | S_IRWXO);
}

// Each player has two lines, and a process begins with room for some hundreds.
void AllowManyLines() {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    if (setrlimit(RLIMIT_NOFILE, &files) != 0) Log::Warning("There is room for few players only");
}

}

int main(int argc, char** argv) {
    const std::span arguments = std::span(argv, argc).subspan(1);
    if (std::ranges::find(arguments, std::string_view("--help")) != arguments.end()) {
        fmt::print("{}", ServerOptions::Help());
        return 0;
    }
    const std::optional<ServerOptions> options = ServerOptions::Parse(arguments);
    if (!options) return 2;
    LogProvider::Factory().Level = LogLevel::Warn; // the rules tell of each move
    LogFaults();
    KeepToItself();
    AllowManyLines();
    try {
        return options->game != 0 ? Share(*options) : RunByHand(options->server);
    } catch (const std::exception& error) {
        Log::Error("{}", error.what());
        return 1;
    }
}
