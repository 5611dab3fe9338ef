/*
 * Passes texts to a running game through files. Lay writes one file for each text into the folder
 * of its kind, and LookForMore regularly has TakeAll read and remove them, then hands each to
 * Deliver.
 */
#include "engine/services/DesktopPost.h"

#include "engine/scene/Clock.h"
#include "engine/store/Files.h"

#include <algorithm>
#include <chrono>
#include <fmt/format.h>

namespace fs = std::filesystem;

namespace {

constexpr float secondsBetweenLooks = 0.5f;
constexpr std::string_view ending = ".post"; // while a file is being written it has another one

fs::path FolderOf(std::string_view kind) {
    return Files::DataFolder() / "post" / kind;
}

}

bool DesktopPost::Lay(std::string_view kind, std::string_view text) {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    const std::chrono::nanoseconds time = now;
    // Padded to 20 digits so that sorting by name sorts by time: without zeros, 12 would come
    // before 5.
    return Files::Write(FolderOf(kind) / fmt::format("{:020}{}", time.count(), ending), text);
}

DesktopPost::DesktopPost(std::string_view kind) : folder(FolderOf(kind)) {
    Start(LookForMore());
}

Routine DesktopPost::LookForMore() {
    for (;;) {
        // Waiting comes first, as the constructor starts this routine before the derived class,
        // with its IsAwaited, is built.
        co_await RealSeconds(secondsBetweenLooks);
        std::error_code error;
        if (!IsAwaited() || !fs::exists(folder, error)) continue;
        for (const std::string& text : TakeAll()) Deliver(text);
    }
}

std::vector<std::string> DesktopPost::TakeAll() const {
    std::error_code error;
    std::vector<fs::path> files;
    for (const fs::directory_entry& file : fs::directory_iterator(folder, error)) {
        if (file.path().extension() == ending) files.push_back(file.path());
    }
    std::ranges::sort(files);
    std::vector<std::string> texts;
    for (const fs::path& file : files) {
        const std::optional<std::string> text = Files::Read(file);
        // A text is passed on only if this call removed its file.
        if (text && fs::remove(file, error)) texts.push_back(*text); // else it would come again and again
    }
    return texts;
}
