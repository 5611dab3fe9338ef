#include "engine/Benchmark.h"

#include "engine/App.h"
#include "engine/draw/Device.h"
#include "engine/draw/Renderer.h"

#include <SDL.h>
#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <string_view>
#include <vector>

namespace {

using Time = std::chrono::steady_clock;

constexpr double gameSecondsPerFrame = 1 / 60.0;

const Time::time_point programStart = Time::now();

double MillisecondsSince(Time::time_point begin) {
    return std::chrono::duration<double, std::milli>(Time::now() - begin).count();
}

std::map<std::string_view, double>& Parts() {
    static auto& parts = *new std::map<std::string_view, double>;
    return parts;
}

double TimeFrame() {
    const Time::time_point begin = Time::now();
    App::RunFrame(gameSecondsPerFrame);
    Device::Finish();
    return MillisecondsSince(begin);
}

void Print(std::string_view what, double milliseconds) {
    fmt::print("{:<36}{:8.1f} ms\n", what, milliseconds);
}

}

Benchmark::Part::Part(const char* name) : name(name) {}

Benchmark::Part::~Part() {
    Parts()[name] += MillisecondsSince(begin);
}

void Benchmark::Run(double seconds) {
    SDL_GL_SetSwapInterval(0);
    if (!App::HasWindow()) Device::SetSurface(Device::Surface::Memory);
    const double first = TimeFrame();
    const double untilFirst = MillisecondsSince(programStart);

    std::vector<double> frames;
    for (const Time::time_point begin = Time::now();
         MillisecondsSince(begin) < seconds * 1000 || frames.empty();) {
        frames.push_back(TimeFrame());
    }
    std::ranges::sort(frames);
    const double usual = frames[frames.size() / 2];

    Print("From start to the first frame", untilFirst);
    for (const auto& [name, milliseconds] : Parts()) Print(fmt::format("  {}", name), milliseconds);
    Print("  first frame, beyond a usual one", first - usual);
    Print("A usual frame", usual);
    Print("The slowest of a hundred", frames[frames.size() * 99 / 100]);
    const Renderer::Figures figures = Renderer::LastFrame();
    fmt::print("{} frames, the last with {} draw calls and {} triangles\n", frames.size(), figures.drawCalls,
               figures.triangles);
}
