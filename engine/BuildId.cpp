/*
 * Finds the build ID in the notes that the running program has in memory and gives it as
 * hexadecimal digits, or an empty text if there is none.
 */
#include "engine/App.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <link.h>
#include <span>

namespace {

// The linker leaves it in a note of the program, which may have other notes.
std::string FindBuildId(std::span<const std::byte> notes) {
    // A note is a header, a name and its content, the latter two each filled up to a multiple of 4
    // bytes. With a header of 12, a name of 4 and a content of 20 bytes, the content starts at 16
    // and the next note at 36.
    while (notes.size() > sizeof(ElfW(Nhdr))) {
        const auto& note = *reinterpret_cast<const ElfW(Nhdr)*>(notes.data());
        const auto aligned = [](std::size_t size) { return (size + 3) & ~std::size_t(3); };
        const std::size_t start = sizeof(note) + aligned(note.n_namesz);
        if (note.n_type == NT_GNU_BUILD_ID) {
            const auto* bytes = reinterpret_cast<const std::uint8_t*>(notes.data() + start);
            return fmt::format("{:02x}", fmt::join(bytes, bytes + note.n_descsz, ""));
        }
        notes = notes.subspan(start + aligned(note.n_descsz));
    }
    return "";
}

}

std::string App::BuildId() {
    std::string id;
    dl_iterate_phdr(
        [](dl_phdr_info* program, std::size_t, void* found) {
            for (const ElfW(Phdr) & part : std::span(program->dlpi_phdr, program->dlpi_phnum)) {
                if (part.p_type != PT_NOTE) continue;
                // Addresses in the program header are relative to where the program was loaded.
                const auto* start = reinterpret_cast<const std::byte*>(program->dlpi_addr + part.p_vaddr);
                const std::string id = FindBuildId({start, part.p_memsz});
                if (!id.empty()) *static_cast<std::string*>(found) = id;
            }
            return 1; // the game itself comes first, its libraries do not count
        },
        &id);
    return id;
}
