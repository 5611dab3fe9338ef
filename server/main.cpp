#include "engine/scene/Frames.h"
#include "engine/text/Log.h"
#include "game/data/LogProvider.h"
#include "server/ServerOptions.h"

#include <chrono>
#include <thread>

namespace {

using Time = std::chrono::steady_clock;

constexpr std::chrono::milliseconds frameLength(10);

}

int main(int argc, char** argv) {
    const std::optional<ServerOptions> options = ServerOptions::Parse(std::span(argv, argc).subspan(1));
    if (!options) return 2;
    LogProvider::Factory().Level = LogLevel::Warn; // the rules tell of each move
    const Own<GameServer> server = Make<GameServer>(options->server);
    Log::Info("The game server is at {}", server->Address());
    for (Time::time_point last = Time::now();;) {
        std::this_thread::sleep_for(frameLength);
        const Time::time_point now = Time::now();
        Frames::Run(std::chrono::duration<double>(now - last).count());
        last = now;
    }
}
