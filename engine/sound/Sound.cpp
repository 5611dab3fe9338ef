/*
 * Finds sounds by path and measures them when asked. Load keeps one Sound for each path, so a
 * missing file is searched for and logged once.
 */
#include "engine/sound/Sound.h"

#include "engine/sound/SoundFile.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <string>
#include <unordered_map>

namespace {

constexpr float missingLength = 0.1f;

}

Ref<Sound> Sound::Load(std::string_view path) {
    // Never destroyed, so the sounds handed out stay valid while other statics are torn down.
    static auto& loaded = *new std::unordered_map<std::string, Own<Sound>>;
    Own<Sound>& sound = loaded[std::string(path)];
    if (!sound) sound.reset(new Sound(path));
    return sound.get();
}

Sound::Sound(std::string_view path) : Asset(path) {
    for (const char* ending : {".ogg", ".wav"}) {
        file = Files::ResourceFolder() / "sounds" / path;
        file += ending;
        if (std::filesystem::exists(file)) return;
    }
    Log::Error("There is no sound \"{}\"", path);
    isStandIn = true;
    file.clear();
    // With a length already set, Length never tries to open the empty path.
    length = missingLength;
}

float Sound::Length() const {
    if (length > 0) return length;
    length = SoundFile::Length(file);
    if (length > 0) return length;
    Log::Error("{} is no sound", file.string());
    return length = missingLength;
}
