#include "engine/draw/FolderSheet.h"

#include "engine/draw/PictureIndex.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <fstream>
#include <vector>

namespace {

// A window that is closed and opened again soon finds its pictures still there.
constexpr double secondsKept = 10;

// Pixels pass through the same few rows of memory: new memory for all of them would take longer than the
// reading.
constexpr std::size_t bytesAtOnce = 1 << 18;

std::vector<FolderSheet*>& AllRead() {
    static auto& sheets = *new std::vector<FolderSheet*>;
    return sheets;
}

}

FolderSheet::FolderSheet(std::filesystem::path file, glm::ivec2 size) : file(std::move(file)), size(size) {}

FolderSheet::~FolderSheet() {
    std::erase(AllRead(), this);
}

const Texture& FolderSheet::Pixels() {
    lastSeen = Clock::RealTime();
    if (!texture) Read();
    return *texture;
}

void FolderSheet::Read() {
    texture = std::make_unique<Texture>(size, Texture::Format::Colors, PictureIndex::smallerSizes);
    AllRead().push_back(this);
    Frames::Add(Frames::Place::Outside, &LetGoOfUnseen);

    static std::vector<char> rows(bytesAtOnce);
    std::ifstream stream(file, std::ios::binary);
    for (int halvings = 0; halvings <= PictureIndex::smallerSizes; ++halvings) {
        const glm::ivec2 pixels = size >> halvings;
        const int rowBytes = pixels.x * 4;
        const int rowsAtOnce = static_cast<int>(rows.size()) / rowBytes;
        for (int y = 0; y < pixels.y; y += rowsAtOnce) {
            const int count = std::min(rowsAtOnce, pixels.y - y);
            if (!stream.read(rows.data(), std::streamsize{rowBytes} * count)) std::ranges::fill(rows, '\0');
            texture->Update({0, y}, {pixels.x, count}, rows.data(), halvings);
        }
    }
    if (!stream) Log::Error("{} is missing or broken", file.string());
}

void FolderSheet::LetGoOfUnseen() {
    std::erase_if(AllRead(), [](FolderSheet* sheet) {
        const bool isSeen = Clock::RealTime() - sheet->lastSeen < secondsKept;
        if (!isSeen) sheet->texture.reset();
        return !isSeen;
    });
}
