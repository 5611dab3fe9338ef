#include "engine/draw/FolderSheet.h"

#include "engine/draw/Texture.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <chrono>
#include <string>
#include <vector>

namespace {

using Time = std::chrono::steady_clock;

// Of each frame, for pictures that nobody has seen yet.
constexpr std::chrono::milliseconds timeToBring(1);
constexpr std::size_t bytesAtOnce = 1 << 17;

// One comes to the graphics chip while the next one is read.
constexpr std::size_t readAtOnce = 2;

std::size_t roomForUnseen = 32 << 20;

// Drawn ones are counted, and changes of the scene.
std::int64_t presentFrame = 1;
std::string presentScene;
std::int64_t firstOfScene = 0;
constexpr int framesUntilSceneShows = 3;

void NoticeScene() {
    if (Scenes::PresentName() == presentScene) return;
    presentScene = Scenes::PresentName();
    firstOfScene = ++presentFrame;
}

// With a texture; and those that are to have one, in the order in which they were asked for.
std::vector<FolderSheet*>& Held() {
    static auto& sheets = *new std::vector<FolderSheet*>;
    return sheets;
}
std::vector<FolderSheet*>& Awaited() {
    static auto& sheets = *new std::vector<FolderSheet*>;
    return sheets;
}

}

FolderSheet::FolderSheet(std::filesystem::path file, glm::ivec2 size) : file(std::move(file)), size(size) {}

FolderSheet::~FolderSheet() {
    std::erase(Held(), this);
    std::erase(Awaited(), this);
}

const Texture& FolderSheet::Pixels() {
    lastSeen = presentFrame;
    if (!IsThere()) BringAll();
    return *texture;
}

void FolderSheet::ReadAhead() {
    NoticeScene();
    lastSeen = presentFrame;
    if (IsThere() || std::ranges::find(Awaited(), this) != Awaited().end()) return;
    Awaited().push_back(this);
    Frames::Add(Frames::Place::Outside, &RunFrame);
}

// --- From the file to the graphics chip

void FolderSheet::StartReading() {
    if (pixels || reading.valid()) return;
    reading = std::async(std::launch::async, &SheetFile::Read, file, size);
}

void FolderSheet::TakePixels() {
    pixels = reading.valid() ? reading.get() : SheetFile::Read(file, size);
    if (!pixels) {
        Log::Error("{} is missing or broken", file.string());
        pixels = std::make_unique<std::uint8_t[]>(SheetFile::BytesOf(size));
    }
    texture = std::make_unique<Texture>(size, Texture::Format::Colors, SheetFile::smallerSizes);
    brought = 0;
    halvings = row = 0;
    Held().push_back(this);
    Frames::Add(Frames::Place::Outside, &RunFrame);
}

void FolderSheet::BringRows() {
    const glm::ivec2 part = size >> halvings;
    const std::size_t rowBytes = std::size_t{4} * part.x;
    const int rows = std::min(static_cast<int>(bytesAtOnce / rowBytes), part.y - row);
    texture->Update({0, row}, {part.x, rows}, pixels.get() + brought, halvings);
    brought += rows * rowBytes;
    row += rows;
    if (row < part.y) return;
    row = 0;
    if (++halvings > SheetFile::smallerSizes) pixels.reset();
}

void FolderSheet::BringAll() {
    std::erase(Awaited(), this);
    if (!pixels) TakePixels();
    while (pixels) BringRows();
}

// --- From frame to frame

void FolderSheet::BeginFrame() {
    ++presentFrame;
}

void FolderSheet::SetRoomForUnseen(std::size_t bytes) {
    roomForUnseen = bytes;
}

void FolderSheet::RunFrame() {
    NoticeScene();
    BringAwaited();
    LetGoOfOldScene();
    LetGoOfUnseen();
}

// The driver has until the next frame to make room for a new one.
void FolderSheet::BringAwaited() {
    std::vector<FolderSheet*>& awaited = Awaited();
    for (std::size_t i = 0; i < std::min(readAtOnce, awaited.size()); ++i) awaited[i]->StartReading();
    if (awaited.empty()) return;
    FolderSheet& next = *awaited.front();
    if (!next.pixels) {
        if (next.reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready) next.TakePixels();
        return;
    }
    for (const Time::time_point end = Time::now() + timeToBring; next.pixels && Time::now() < end;) {
        next.BringRows();
    }
    if (next.IsThere()) awaited.erase(awaited.begin());
}

void FolderSheet::LetGoOfOldScene() {
    if (presentFrame != firstOfScene + framesUntilSceneShows) return;
    std::erase_if(Held(), [](FolderSheet* sheet) {
        const bool isOld = sheet->lastSeen < firstOfScene && sheet->IsThere();
        if (isOld) sheet->texture.reset();
        return isOld;
    });
}

void FolderSheet::LetGoOfUnseen() {
    const auto isUnseen = [](const FolderSheet* sheet) {
        return sheet->lastSeen < presentFrame && sheet->IsThere();
    };
    std::size_t unseen = 0;
    for (const FolderSheet* sheet : Held()) unseen += isUnseen(sheet) ? SheetFile::BytesOf(sheet->size) : 0;
    while (unseen > roomForUnseen) {
        const auto age = [&](const FolderSheet* sheet) {
            return isUnseen(sheet) ? sheet->lastSeen : presentFrame;
        };
        const auto oldest = std::ranges::min_element(Held(), {}, age);
        unseen -= SheetFile::BytesOf((*oldest)->size);
        (*oldest)->texture.reset();
        Held().erase(oldest);
    }
}
