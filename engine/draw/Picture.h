#pragma once
#include "engine/scene/Asset.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>

class Texture;

// A picture to show: a part of an atlas that the build made from assets/pictures, a file that was downloaded,
// or what a camera draws into. "icon-chat" is assets/pictures/icon-chat.svg, whatever folder it lies in.
class Picture : public Asset {
public:
    // A missing one gives a checkered stand-in and one log line.
    static Ref<Picture> Load(std::string_view name);
    // A PNG or JPEG in memory, such as a player's photo. Broken bytes give the stand-in.
    static Own<Picture> FromBytes(std::string_view name, std::string_view bytes);

    glm::vec2 Size() const { return size; } // in units of the canvas
    const Texture& Pixels() const { return *texture; }
    glm::vec4 Part() const { return part; } // of the texture: left, top, right, bottom, from 0 to 1
    glm::vec4 Slices() const {
        return slices;
    } // left, top, right, bottom that keep their size when stretched

    using Asset::Asset;

private:
    friend class Pictures;

    const Texture* texture = nullptr;
    glm::vec4 part{0, 0, 1, 1};
    glm::vec2 size{0};
    glm::vec4 slices{0};
};
