#pragma once
#include "engine/scene/Asset.h"

#include <filesystem>
#include <string_view>

// An effect or a piece of music. Its file is read when it is first needed, and decoded beside the game. A
// missing or broken one is a moment of silence.
class Sound : public Asset {
public:
    // "tile-laid" is assets/sounds/tile-laid.ogg or tile-laid.wav.
    static Ref<Sound> Load(std::string_view path);

    float Length() const; // in seconds

private:
    friend class Speakers;
    explicit Sound(std::string_view path);

    std::filesystem::path file;
    mutable float length = 0; // 0 until somebody has asked
};
