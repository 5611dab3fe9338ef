/*
 * Measures how long the game takes to start and to draw. A Part adds the wall time of its block to
 * a shared table and the time its thread worked to a shared sum, both when the block ends. Run
 * then draws frames of a fixed length one after the other and prints the table together with
 * medians, so a part has to be over before Run prints if it is to appear.
 */
#include "engine/Benchmark.h"

#include "engine/App.h"
#include "engine/draw/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

#include <SDL.h>
#include <algorithm>
#include <ctime>
#include <fmt/format.h>
#include <map>
#include <string_view>
#include <vector>

namespace {

using Time = std::chrono::steady_clock;

constexpr double gameSecondsPerFrame = 1 / 60.0;

// Set while the program's globals are made, before main begins.
const Time::time_point programStart = Time::now();

double MillisecondsSince(Time::time_point begin) {
    return std::chrono::duration<double, std::milli>(Time::now() - begin).count();
}

// Made at first use and never destroyed, so a Part may end at any time, even while other globals
// are made or destroyed. The keys only view their names, which therefore have to stay in memory:
// string literals do.
std::map<std::string_view, double>& Parts() {
    static auto& parts = *new std::map<std::string_view, double>;
    return parts;
}

double workedInParts = 0;

struct FrameTimes {
    std::vector<double> whole;
    std::vector<double> onMainThread;

    // The screen is outdated first, as an unchanged one might not be drawn again and the time
    // would say nothing.
    void TakeOne() {
        const Time::time_point begin = Time::now();
        const double worked = Benchmark::MillisecondsWorked();
        Screen::Outdate();
        App::RunFrame(gameSecondsPerFrame);
        Device::Finish();
        whole.push_back(MillisecondsSince(begin));
        onMainThread.push_back(Benchmark::MillisecondsWorked() - worked);
    }
};

// Sorts the caller's list in place, which Run relies on later. The list must not be empty. Of four
// times it gives the third, not a mean of the middle two.
double MedianOf(std::vector<double>& times) {
    std::ranges::sort(times);
    return times[times.size() / 2];
}

void Print(std::string_view what, double milliseconds) {
    fmt::print("{:<36}{:8.2f} ms\n", what, milliseconds);
}

}

Benchmark::Part::Part(const char* name) : name(name) {}

Benchmark::Part::~Part() {
    Parts()[name] += MillisecondsSince(begin);
    workedInParts += MillisecondsWorked() - workedBefore;
}

double Benchmark::MillisecondsWorked() {
    timespec worked{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &worked);
    return static_cast<double>(worked.tv_sec) * 1e3 + static_cast<double>(worked.tv_nsec) / 1e6;
}

double Benchmark::MillisecondsWorkedInParts() {
    return workedInParts;
}

void Benchmark::Run(double seconds) {
    SDL_GL_SetSwapInterval(0);
    if (!App::HasWindow()) Device::SetSurface(Device::Surface::Memory);
    FrameTimes first, frames;
    first.TakeOne();
    const double untilFirst = MillisecondsSince(programStart);
    // Draws at least one frame, even for zero seconds, since the median needs one.
    for (const Time::time_point begin = Time::now();
         MillisecondsSince(begin) < seconds * 1000 || frames.whole.empty();) {
        frames.TakeOne();
    }
    const double usual = MedianOf(frames.whole);

    Print("From start to the first frame", untilFirst);
    for (const auto& [name, milliseconds] : Parts()) Print(fmt::format("  {}", name), milliseconds);
    Print("  first frame, beyond a usual one", first.whole[0] - usual);
    Print("A usual frame", usual);
    Print("  of it on the main thread", MedianOf(frames.onMainThread));
    // The list is in order since its median was taken. Of 200 times this is number 198 from zero,
    // the second slowest; up to a hundred frames it is the slowest.
    Print("The slowest of a hundred", frames.whole[frames.whole.size() * 99 / 100]);
    const Renderer::Figures figures = Renderer::LastFrame();
    fmt::print("{} frames, the last with {} draw calls and {} triangles\n", frames.whole.size(),
               figures.drawCalls, figures.triangles);
}
