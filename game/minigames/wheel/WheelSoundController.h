#pragma once
#include "engine/sound/SoundSource.h"
#include "game/minigames/wheel/WheelSoundControllerSettings.h"

#include <vector>

// Lets the wheel's pointer be heard.
class WheelSoundController : public Component {
public:
    void PlayRegular(); // a click; the first one after a rattle lets that end
    void PlayCommon();  // a rattle, until the next click or until nobody asks for it any more

    int CountOfPlayingSources() const; // of clicks

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

private:
    Ref<SoundSource> TakeFreeSource();
    Ref<SoundSource> AddSource(WheelSoundType type) const;
    static void Play(SoundSource& source, Ref<Sound> clip);

    Ref<WheelSoundControllerSettings> settings;
    Ref<SceneObject> soundHolder; // has the sources
    int currentIndex = -1;
    std::vector<Ref<SoundSource>> sources;
    Ref<SoundSource> commonSource;
    bool isRattling = false; // it was asked for since the last frame
};
