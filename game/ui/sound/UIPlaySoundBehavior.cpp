#include "game/ui/sound/UIPlaySoundBehavior.h"

#include "game/ui/sound/SoundManager.h"

void UIPlaySoundBehavior::PointerDown(const PointerEvent&) {
    isPressed = isInside = true;
}

// Let go beside it, nothing is pressed.
void UIPlaySoundBehavior::PointerUp(const PointerEvent& event) {
    const bool isClick = isPressed && isInside && !event.isDrag;
    isPressed = isInside = false;
    if (isClick) PlaySound();
}

// A finger that strays and comes back presses it again.
void UIPlaySoundBehavior::PointerEnter(const PointerEvent&) {
    if (isPressed && !isInside) PlaySound();
    isInside = true;
}

void UIPlaySoundBehavior::PointerExit(const PointerEvent&) {
    isInside = false;
}

void UIPlaySoundBehavior::PlaySound() {
    Play(soundEffect);
}

// A view that is looked at alone is silent.
void UIPlaySoundBehavior::Play(SoundEffectType type) {
    SoundManager::PlayOneShot(type);
}

void UIPlaySoundBehavior::Fields(FieldList& f) {
    f("soundEffect", soundEffect);
}
