#pragma once
#include "engine/scene/Asset.h"

#include <filesystem>
#include <string_view>

// An effect or a piece of music. Loading reads only how long it is; what is heard is decoded beside the game
// when a source first plays it. A missing or broken one is a moment of silence.
class Sound : public Asset {
public:
    // "tile-laid" is assets/sounds/tile-laid.ogg or tile-laid.wav.
    static Ref<Sound> Load(std::string_view path);

    float Length() const { return length; } // in seconds

private:
    friend class Speakers;
    using Asset::Asset;

    std::filesystem::path file;
    float length = 0;
};
