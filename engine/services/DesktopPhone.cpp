#include "engine/services/DesktopPhone.h"

#include "engine/App.h"
#include "engine/store/Files.h"
#include "engine/text/Bytes.h"
#include "engine/text/Log.h"

#include <SDL.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <unistd.h>

namespace {

// The same program with the same arguments.
bool StartAnother() {
    std::string bytes = Files::Read("/proc/self/cmdline").value_or("");
    std::vector<char*> arguments;
    for (std::size_t at = 0; at < bytes.size(); at = bytes.find('\0', at) + 1)
        arguments.push_back(&bytes[at]);
    arguments.push_back(nullptr);
    pid_t process = 0;
    return posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ) == 0;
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
    if (App::HasWindow() && StartAnother()) App::Quit();
}
