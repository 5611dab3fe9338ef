/*
 * Finds the game's two folders and reads and writes whole files. Each folder is looked up at its
 * first use and then kept, until a setter replaces it. Write brings the bytes to the disk under
 * another name before it renames that file over the old one, and failures come back as results
 * rather than exceptions.
 */
#include "engine/store/Files.h"

#include <cstdlib>
#include <fcntl.h>
#include <fstream>
#include <sstream>
#include <system_error>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

fs::path FindResources() {
    // Goes by the running program itself, so the folder it is started from does not matter.
    return fs::read_symlink("/proc/self/exe").parent_path() / "assets";
}

fs::path FindData() {
    if (const char* data = std::getenv("XDG_DATA_HOME")) return fs::path(data) / "pipwright";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : "/tmp") / ".local/share/pipwright";
}

// Both stay until the process is gone: while the program ends, a thread may still read pictures.

fs::path& Resources() {
    static fs::path& folder = *new fs::path(FindResources());
    return folder;
}

fs::path& Data() {
    static fs::path& folder = *new fs::path(FindData());
    return folder;
}

bool WriteAll(const fs::path& file, std::string_view bytes) {
    const int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (handle < 0) return false;
    while (!bytes.empty()) {
        // May take fewer bytes than offered: if 4 of 10 are written, the next round offers the
        // other 6. After an error some are left, which makes the result false.
        const ssize_t written = write(handle, bytes.data(), bytes.size());
        if (written <= 0) break;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    // Must come before the rename in Write; otherwise a power cut could leave the new name on a
    // file without its bytes.
    const bool isOnDisk = fsync(handle) == 0;
    return close(handle) == 0 && isOnDisk && bytes.empty();
}

}

const fs::path& Files::ResourceFolder() {
    return Resources();
}
void Files::SetResourceFolder(fs::path folder) {
    Resources() = std::move(folder);
}

const fs::path& Files::DataFolder() {
    return Data();
}
void Files::SetDataFolder(fs::path folder) {
    Data() = std::move(folder);
}

std::optional<std::string> Files::Read(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return std::nullopt;
    std::error_code error;
    const std::uintmax_t size = fs::file_size(file, error);
    if (error) return std::nullopt;
    std::string bytes(size, '\0');
    stream.read(bytes.data(), static_cast<std::streamsize>(size));
    if (stream.bad()) return std::nullopt;
    // The file may have become shorter since its size was asked.
    bytes.resize(static_cast<std::size_t>(stream.gcount()));
    return bytes;
}

bool Files::Write(const fs::path& file, std::string_view bytes) {
    std::error_code error;
    fs::create_directories(file.parent_path(), error);
    fs::path aside = file;
    // In the same folder, since a rename can't cross file systems.
    aside += ".new";
    if (!WriteAll(aside, bytes)) {
        fs::remove(aside, error);
        return false;
    }
    fs::rename(aside, file, error);
    return !error;
}
