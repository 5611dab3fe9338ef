#pragma once
#include "engine/draw/Bitmap.h"
#include "engine/scene/Asset.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>

class PictureSheet;
class RenderTarget;
class Texture;

// A picture to show: one that the build drew from assets/pictures, a file that was downloaded, a bitmap that
// the game paints, or what a camera draws into. "icon-chat" is assets/pictures/icon-chat.svg, whatever folder
// it lies in.
class Picture : public Asset {
public:
    // A missing one gives a checkered stand-in and one log line.
    static Ref<Picture> Load(std::string_view name);
    // A PNG or JPEG in memory, such as a player's photo. Broken bytes give the stand-in and a log line.
    static Own<Picture> FromBytes(std::string_view name, std::string_view bytes);
    // What the game paints itself, such as a scratch card.
    static Own<Picture> FromBitmap(std::string_view name, Bitmap bitmap);
    // What a camera sees that has this as its target.
    static Own<Picture> ForCamera(std::string_view name, glm::ivec2 size);
    // What a material paints (see MaterialPicture).
    static Own<Picture> ForMaterial(std::string_view name, glm::ivec2 size);

    // Repaints one that was made from a bitmap.
    void SetBitmap(Bitmap bitmap);

    glm::vec2 Size() const { return size; } // in units of the canvas
    const Texture& Pixels() const;
    // It is about to be seen: another thread reads it, with all that lies in its folder.
    void ReadAhead() const;
    glm::vec4 Part() const { return part; } // of the texture: left, top, right, bottom, from 0 to 1
    glm::vec4 Slices() const {
        return slices;
    } // left, top, right, bottom that keep their size when stretched

    // Where a camera draws, null for all other pictures.
    const RenderTarget* Target() const;

private:
    static Own<Picture> ForDrawing(std::string_view name, glm::vec2 size,
                                   std::shared_ptr<PictureSheet> sheet);

    Picture(std::string_view name, std::shared_ptr<PictureSheet> sheet, glm::vec2 size);

    std::shared_ptr<PictureSheet> sheet;
    glm::vec4 part{0, 0, 1, 1};
    glm::vec2 size;
    glm::vec4 slices{0};
};
