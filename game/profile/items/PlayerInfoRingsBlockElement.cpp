/*
 * Shows a ring whose button works only if the player owns it. Press therefore has to check no more
 * than whether he wears it already.
 */
#include "game/profile/items/PlayerInfoRingsBlockElement.h"

#include "engine/ui/Button.h"

void PlayerInfoRingsBlockElement::Init(const RingData& info, bool isAvaliable, bool isActiveRing) {
    data = info;
    button->SetInteractable(isAvaliable);
    Show(info.sprite, isAvaliable, isActiveRing);
}

void PlayerInfoRingsBlockElement::Press() {
    if (!isActive) OnSelect.Raise(data);
}
