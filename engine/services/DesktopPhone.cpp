#include "engine/services/DesktopPhone.h"

#include "engine/App.h"
#include "engine/store/Files.h"
#include "engine/text/Bytes.h"
#include "engine/text/Log.h"

#include <SDL.h>
#include <climits>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <fstream>
#include <sys/file.h>
#include <sys/utsname.h>
#include <unistd.h>

namespace {

constexpr const char* startedAgain = "PIPWRIGHT_STARTED_AGAIN";

std::vector<std::string> Arguments() {
    std::ifstream line("/proc/self/cmdline");
    std::vector<std::string> arguments;
    for (std::string argument; std::getline(line, argument, '\0');) arguments.push_back(argument);
    return arguments;
}

}

DesktopPhone::DesktopPhone() {
    if (!App::HasWindow()) return; // tests and pictures are the same wherever they are made
    SDL_Locale* locales = SDL_GetPreferredLocales();
    if (locales && locales->language) language = locales->language;
    if (locales && locales->language && locales->country) country = locales->country;
    SDL_free(locales);
}

std::string DesktopPhone::System() const {
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.release;
}

int DesktopPhone::Memory() const {
    return SDL_GetSystemRAM();
}

// Each data folder is a device of its own, so that two players can sit at one computer.
std::string DesktopPhone::DeviceId() const {
    return Bytes::Sha256(Files::Read("/etc/machine-id").value_or("") + Files::DataFolder().string());
}

void DesktopPhone::OpenLink(const std::string& link) {
    openedLinks.push_back(link);
    if (App::HasWindow() && SDL_OpenURL(link.c_str()) != 0)
        Log::Warning("{} cannot be opened: {}", link, SDL_GetError());
}

void DesktopPhone::KeepAwake(bool isKept) {
    isKeptAwake = isKept;
    if (isKept) {
        SDL_DisableScreenSaver();
    } else {
        SDL_EnableScreenSaver();
    }
}

void DesktopPhone::Relaunch() {
    ++relaunches;
    if (!App::HasWindow()) return;
    std::atexit(&DesktopPhone::StartAgain); // once the game has ended in order
    App::Quit();
}

// The game server that came with it goes on, since it looks whether this process is still there. All other
// lines end here.
void DesktopPhone::StartAgain() {
    std::vector<std::string> arguments = Arguments();
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);
    setenv(startedAgain, "yes", 1);
    std::fflush(nullptr);
    close_range(3, UINT_MAX, CLOSE_RANGE_CLOEXEC);
    execv("/proc/self/exe", pointers.data());
}

bool DesktopPhone::IsStartedAgain() {
    return std::getenv(startedAgain);
}

// Each process keeps a share of the lock until it ends. Nobody has one if it can be had alone.
bool DesktopPhone::SwitchOn() {
    std::error_code error;
    std::filesystem::create_directories(Files::DataFolder(), error);
    const int lock = open((Files::DataFolder() / "game.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    const bool isAlone = lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0;
    flock(lock, LOCK_SH);
    return isAlone;
}
