#pragma once
#include "engine/draw/PictureSheet.h"

#include <filesystem>
#include <glm/vec2.hpp>
#include <memory>

// The pictures of one folder of assets/pictures, which the build has drawn side by side: what a screen shows
// of them takes few drawing calls. They are read when the first one is seen, and let go when none has been
// for some seconds.
class FolderSheet : public PictureSheet {
public:
    FolderSheet(std::filesystem::path file, glm::ivec2 size);
    ~FolderSheet() override;

    const Texture& Pixels() override;

private:
    static void LetGoOfUnseen();
    void Read();

    std::filesystem::path file;
    glm::ivec2 size;
    std::unique_ptr<Texture> texture;
    double lastSeen = 0; // in real time
};
