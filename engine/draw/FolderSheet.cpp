#include "engine/draw/FolderSheet.h"

#include "engine/Worker.h"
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

// One comes to the graphics chip while the next ones are read, for as long as these are few bytes.
constexpr std::size_t bytesReadAhead = 5 << 20;

Worker& Reader() {
    static auto& reader = *new Worker;
    return reader;
}

std::size_t roomForUnseen = 32 << 20;

// Drawn ones are counted, and changes of the scene.
std::int64_t presentFrame = 1;
std::string presentScene;
std::int64_t firstOfScene = 0;
bool isSceneNew = false;
constexpr int framesUntilSceneShows = 3;

void NoticeScene() {
    if (Scenes::PresentName() == presentScene) return;
    presentScene = Scenes::PresentName();
    firstOfScene = ++presentFrame;
    isSceneNew = true;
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

FolderSheet::FolderSheet(std::filesystem::path file, glm::ivec2 size) : file(std::move(file)), size(size) {
    Reader(); // a thread takes longer to begin than a frame may
}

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
    ReadNext();
    Frames::Add(Frames::Place::Outside, &RunFrame);
}

// --- From the file to the graphics chip

void FolderSheet::ReadNext() {
    std::size_t bytes = 0;
    for (FolderSheet* sheet : Awaited()) {
        if (bytes >= bytesReadAhead) break;
        sheet->StartReading();
        bytes += SheetFile::BytesOf(sheet->size);
    }
}

void FolderSheet::StartReading() {
    if (source || reading.valid()) return;
    reading = Reader().Do([file = file, size = size] {
        auto read = std::make_unique<SheetFile>(file, size);
        read->UnpackAll();
        return read;
    });
}

void FolderSheet::Open() {
    source = reading.valid() ? reading.get() : std::make_unique<SheetFile>(file, size);
    texture = std::make_unique<Texture>(size, Texture::Format::Colors, SheetFile::smallerSizes);
    Held().push_back(this);
    Frames::Add(Frames::Place::Outside, &RunFrame);
}

void FolderSheet::BringPiece() {
    const SheetFile::Piece piece = source->Next();
    texture->Update({0, piece.firstRow}, piece.size, source->TakePixels(), piece.halvings);
    if (source->HasMore()) return;
    if (source->IsDamaged()) Log::Error("{} is missing or broken", file.string());
    GiveBack(std::move(source));
}

// For the system, too, that takes longer than a frame may.
void FolderSheet::GiveBack(std::unique_ptr<SheetFile> read) {
    if (read->IsUnpacked()) Reader().Do([read = std::move(read)]() mutable { read.reset(); });
}

void FolderSheet::BringAll() {
    std::erase(Awaited(), this);
    if (!source) Open();
    while (source) BringPiece();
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
    ReadNext();
    if (awaited.empty()) return;
    FolderSheet& next = *awaited.front();
    if (!next.source) {
        if (next.reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready) next.Open();
        return;
    }
    for (const Time::time_point end = Time::now() + timeToBring; next.source && Time::now() < end;) {
        next.BringPiece();
    }
    if (next.IsThere()) awaited.erase(awaited.begin());
}

void FolderSheet::LetGoOfOldScene() {
    if (!isSceneNew || presentFrame < firstOfScene + framesUntilSceneShows) return;
    isSceneNew = false;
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
