#include "engine/App.h"

#include "engine/Benchmark.h"
#include "engine/WindowEvents.h"
#include "engine/draw/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Frames.h"
#include "engine/sound/Speakers.h"
#include "engine/text/Log.h"

#include <SDL.h>
#include <SDL_image.h>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <memory>
#include <optional>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

using Time = std::chrono::steady_clock;

// After a hitch or a pause the game goes on from where it was, in place of jumping.
constexpr double longestFrame = 1 / 3.0;

SDL_Window* window = nullptr;

constexpr std::string_view offscreen = "offscreen"; // SDL's driver that needs no display

// On a desktop the environment tells. SDL would find out too, but not without complaints.
bool HasDisplay() {
#ifdef SDL_VIDEO_DRIVER_X11
    return SDL_getenv("DISPLAY") || SDL_getenv("WAYLAND_DISPLAY");
#else
    return true;
#endif
}

struct Attribute {
    SDL_GLattr name;
    int value;
};
constexpr Attribute context[] = {
    {SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
    {SDL_GL_CONTEXT_MAJOR_VERSION, 3},
    {SDL_GL_CONTEXT_MINOR_VERSION, 0},
    // All shapes of the game have smooth edges of their own: several samples a pixel would double the work.
    {SDL_GL_MULTISAMPLEBUFFERS, 0},
    {SDL_GL_DEPTH_SIZE, 0},
};

bool OpenWindow(const char* title, glm::ivec2 size) {
    for (const Attribute& attribute : context) SDL_GL_SetAttribute(attribute.name, attribute.value);
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
    if (window && SDL_GL_CreateContext(window)) return true;
    if (window) SDL_DestroyWindow(window);
    window = nullptr;
    return false;
}

// A driver that draws without a graphics chip takes and frees some megabytes in each frame. Handing them back
// to the system in between would cost the frame more than all else in it.
void KeepFreedMemory() {
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
#endif
}

// Mesa's drivers can do their part of each drawing call on a thread of their own, so that the game goes on
// with its frame. Whoever starts the game may say otherwise.
void LetDriverWorkAside() {
    setenv("mesa_glthread", "true", 0);
}

// Without a graphics chip, Mesa takes a short cut for plain parts of a window. What lies over them there,
// such as the dim ground of a dialog, would be drawn as if it were clear.
void KeepDriverFromShortCut() {
    setenv("LP_PERF", "no_rast_linear", 0);
}

// Where the screen is drawn while no picture of it is saved.
Device::Surface UnsavedSurface() {
    return App::HasWindow() ? Device::Surface::Window : Device::Surface::Nowhere;
}

double SecondsSinceLastCall() {
    static std::optional<Time::time_point> last;
    const Time::time_point now = Time::now();
    const std::chrono::duration<double> passed = now - last.value_or(now);
    last = now;
    return std::min(passed.count(), longestFrame);
}

// How long the display shows each frame.
std::chrono::duration<double> FrameLength() {
    constexpr int usualRate = 60;
    SDL_DisplayMode display{};
    SDL_GetWindowDisplayMode(window, &display);
    const int rate = display.refresh_rate > 0 ? display.refresh_rate : usualRate;
    return std::chrono::duration<double>(std::max(SDL_GL_GetSwapInterval(), 1) / static_cast<double>(rate));
}

// When nothing is handed over, the display does not hold the game up until the next frame is due.
void WaitForNextFrame(Time::time_point frameBegin) {
    const auto due = frameBegin + FrameLength();
    const auto millisecondsLeft = [=] {
        return static_cast<int>(
            std::ceil(std::chrono::duration<double, std::milli>(due - Time::now()).count()));
    };
    for (int left = millisecondsLeft(); left > 0; left = millisecondsLeft()) {
        SDL_WaitEventTimeout(nullptr, left);
        WindowEvents::HandleAll();
    }
}

}

bool App::Start(const Options& options) {
    const Benchmark::Part part("window and context");
    KeepFreedMemory();
    LetDriverWorkAside();
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (options.isHidden || !HasDisplay()) SDL_SetHint(SDL_HINT_VIDEODRIVER, offscreen.data());
    if (SDL_Init(SDL_INIT_VIDEO) != 0) {
        Log::Error("No window can be opened: {}", SDL_GetError());
        return false;
    }
    if (HasWindow()) KeepDriverFromShortCut();
    const char* title = options.title.c_str();
    // Where there is no display, the window is never seen. One is enough, also for several tests in a row.
    if (!window && !OpenWindow(title, HasWindow() ? options.size : glm::ivec2(1))) {
        Log::Error("Nothing can be drawn: {}", SDL_GetError());
        return false;
    }
    SDL_StopTextInput();
    Device::SetSurface(UnsavedSurface());
    Screen::SetSize(HasWindow() ? WindowEvents::PixelSize(*window) : options.size);
    Frames::Add(Frames::Place::Drawing, &Renderer::DrawFrame);
    if (HasWindow()) Speakers::Open();
    return true;
}

bool App::HasWindow() {
    return SDL_GetCurrentVideoDriver() && SDL_GetCurrentVideoDriver() != offscreen;
}

bool App::RunFrame() {
    while (WindowEvents::IsInBackground() && !WindowEvents::HasQuit()) {
        SDL_WaitEvent(nullptr);
        WindowEvents::HandleAll();
    }
    const Time::time_point begin = Time::now();
    const bool isOpen = RunFrame(SecondsSinceLastCall());
    if (!Renderer::HasDrawn()) WaitForNextFrame(begin);
    return isOpen;
}

bool App::RunFrame(double seconds) {
    WindowEvents::HandleAll();
    Frames::Run(seconds);
    if (HasWindow() && Renderer::HasDrawn()) SDL_GL_SwapWindow(window);
    return !WindowEvents::HasQuit();
}

Bitmap App::TakePicture() {
    Device::SetSurface(Device::Surface::Memory);
    Frames::Draw();
    Bitmap picture = Device::ReadMemory();
    Device::SetSurface(UnsavedSurface());
    return picture;
}

bool App::SavePicture(const std::filesystem::path& file) {
    Bitmap picture = TakePicture();
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(picture.bytes.data(), picture.size.x, picture.size.y, 32,
                                           picture.size.x * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (surface && IMG_SavePNG(surface.get(), file.c_str()) == 0) return true;
    Log::Error("{} cannot be written: {}", file.string(), SDL_GetError());
    return false;
}

// Each frame stays for one or more turns of the display.
void App::SetFrameRate(int framesPerSecond) {
    SDL_DisplayMode display;
    if (!HasWindow() || SDL_GetWindowDisplayMode(window, &display) != 0) return;
    SDL_GL_SetSwapInterval(std::max(1, display.refresh_rate / framesPerSecond));
}

std::string_view App::Version() {
    return PIPWRIGHT_VERSION;
}

void App::Quit() {
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
}
