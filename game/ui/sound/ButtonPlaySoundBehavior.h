#pragma once
#include "game/ui/sound/UIPlaySoundBehavior.h"

class Button;

// The same for a button, which sounds dull while it does not react.
class ButtonPlaySoundBehavior : public UIPlaySoundBehavior {
public:
    SoundEffectType soundEffectDisable = SoundEffectType::DisabledButtonClick;
    Ref<Button> button; // the one beside it if none is set

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void PlaySound() override;
};
