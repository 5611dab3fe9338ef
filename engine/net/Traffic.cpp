#include "engine/net/Traffic.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Frames.h"

#include <algorithm>
#include <chrono>
#include <list>
#include <thread>
#include <utility>
#include <vector>

namespace {

// Two sides that never stop answering each other do not stop the game.
constexpr int mostRounds = 1000;

// What arrives in a frame has so long. Then others have their turn, and the answers leave.
constexpr std::chrono::milliseconds longest(5);
bool isBehind = false;

// How long a frame of a stepped clock waits for others, in seconds.
double mostPatience = 0.05;

std::list<Traffic*> parts; // one may begin while another one moves
std::vector<std::function<void()>> connecting;

}

Traffic::Traffic() {
    parts.push_back(this);
    Frames::Add(Frames::Place::Outside, &Traffic::RunFrame);
}

void Traffic::ConnectNextFrame(std::function<void()> connect) {
    connecting.push_back(std::move(connect));
}

void Traffic::RunFrame() {
    for (const auto& connect : std::exchange(connecting, {})) Errors::Guard("network", connect);

    int patience =
        Clock::IsStepped() ? static_cast<int>(std::min<double>(Clock::RealDelta(), mostPatience) * 1000) : 0;
    const Time::time_point end = Clock::IsStepped() ? Time::time_point::max() : Time::now() + longest;
    bool hasChanged = true;
    while (hasChanged) {
        Settle(patience, end);
        hasChanged = false;
        for (Traffic* part : parts) hasChanged |= part->KeepTime();
        if (isBehind) return;
    }
}

bool Traffic::IsBehind() {
    return isBehind;
}

void Traffic::WaitForNobody() {
    mostPatience = 0;
}

void Traffic::Settle(int& patience, Time::time_point end) {
    for (int round = 0; round < mostRounds; ++round) {
        isBehind = Time::now() > end;
        if (isBehind) return;
        bool hasMoved = false;
        for (Traffic* part : parts) hasMoved |= part->Move();
        if (hasMoved) continue;

        const bool waits = std::any_of(parts.begin(), parts.end(), std::mem_fn(&Traffic::WaitsForOthers));
        if (!waits || patience-- <= 0) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}
