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
    static auto& loaded = *new std::unordered_map<std::string, Own<Sound>>;
    Own<Sound>& sound = loaded[std::string(path)];
    if (sound) return sound.get();
    sound.reset(new Sound(path));
    for (const char* ending : {".ogg", ".wav"}) {
        std::filesystem::path file = Files::ResourceFolder() / "sounds" / path;
        file += ending;
        if (!std::filesystem::exists(file)) continue;
        sound->file = file;
        sound->length = SoundFile::Length(file);
        if (sound->length <= 0) Log::Error("{} is no sound", file.string());
        break;
    }
    if (sound->file.empty()) Log::Error("There is no sound \"{}\"", path);
    if (sound->length <= 0) sound->length = missingLength;
    return sound.get();
}
