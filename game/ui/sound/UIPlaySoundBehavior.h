/*
 * Turns pointer events into a sound. Pressing down only sets both flags; letting go plays it if
 * the pointer is still inside and did not drag, and so does coming back in while pressed.
 * Subclasses override PlaySound to choose what goes to Play.
 */
#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/ui/sound/SoundEffectType.h"

// Lets the control beside it be heard when a finger presses it.
class UIPlaySoundBehavior : public Component,
                            public IPointerDown,
                            public IPointerUp,
                            public IPointerEnter,
                            public IPointerExit {
public:
    SoundEffectType soundEffect = SoundEffectType::ButtonClick;

    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerEnter(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    virtual void PlaySound();

    static void Play(SoundEffectType type);

private:
    bool isPressed = false;
    bool isInside = false;
};
