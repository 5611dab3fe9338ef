/*
 * Picks the sound by whether the button reacts at the moment of the click; with no button found it
 * stays silent.
 */
#include "game/ui/sound/ButtonPlaySoundBehavior.h"

#include "engine/ui/Button.h"

void ButtonPlaySoundBehavior::Created() {
    if (!button) button = Object().Get<Button>();
}

void ButtonPlaySoundBehavior::PlaySound() {
    if (button) Play(button->isInteractable ? soundEffect : soundEffectDisable);
}

void ButtonPlaySoundBehavior::Fields(FieldList& f) {
    UIPlaySoundBehavior::Fields(f);
    f("soundEffectDisable", soundEffectDisable);
    f("button", button);
}
