#pragma once
#include "engine/draw/PictureSheet.h"
#include "engine/draw/SheetFile.h"

#include <cstdint>
#include <filesystem>
#include <future>
#include <glm/vec2.hpp>
#include <memory>

// The pictures of one folder of assets/pictures, which the build has drawn side by side: what a screen shows
// of them takes few drawing calls. Once somebody knows that they are about to be seen, another thread reads
// them, and they go to the graphics chip bit by bit. Otherwise both happen when the first one is drawn.
//
// Out of sight they stay for as long as there is room. Then those go that were seen first. Once another scene
// is there, all go that it has no use for.
class FolderSheet : public PictureSheet {
public:
    FolderSheet(std::filesystem::path file, glm::ivec2 size);
    ~FolderSheet() override;

    const Texture& Pixels() override;
    void ReadAhead() override;

    // A frame is drawn. Whatever it shows asks for its pixels, and is in sight until the next one is drawn.
    static void BeginFrame();
    // How many bytes may stay that are out of sight, all sheets together.
    static void SetRoomForUnseen(std::size_t bytes);

private:
    bool IsThere() const { return texture && !source; }
    static void ReadNext();
    void StartReading();
    void Open();
    void BringPiece();
    void BringAll();
    static void GiveBack(std::unique_ptr<SheetFile> read);

    static void RunFrame();
    static void BringAwaited();
    static void LetGoOfOldScene();
    static void LetGoOfUnseen();

    const std::filesystem::path file;
    const glm::ivec2 size;
    std::unique_ptr<Texture> texture;
    std::int64_t lastSeen = 0; // in which drawn frame

    std::future<std::unique_ptr<SheetFile>> reading;
    std::unique_ptr<SheetFile> source; // until all has come to the texture
};
