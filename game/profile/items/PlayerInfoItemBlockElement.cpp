/*
 * Draws an element by whether the player owns the thing and uses it. Show sets the colours at once
 * and leaves the halo to one of two routines, which change its opacity frame by frame. They share
 * one handle, so that a new state can stop the fade of the last.
 */
#include "game/profile/items/PlayerInfoItemBlockElement.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <algorithm>

namespace {

// A template, because texts and graphics come in vectors of different types.
template<class T>
void Tint(const std::vector<Ref<T>>& graphics, Color color) {
    for (const Ref<T>& graphic : graphics) graphic->color = color;
}

}

void PlayerInfoItemBlockElement::Fields(FieldList& f) {
    f("icon", icon);
    f("changeColorImages", changeColorImages);
    f("changeColorBackImages", changeColorBackImages);
    f("changeColorText", changeColorText);
    f("avaliableColor", avaliableColor);
    f("unavaliableColor", unavaliableColor);
    f("activeColor", activeColor);
    f("activeBorderColor", activeBorderColor);
    f("defaultBackImageColor", defaultBackImageColor);
    f("halo", halo);
    f("lock", lock);
    f("button", button);
    f("activeHaloAlpha", activeHaloAlpha);
    f("animationSpeed", animationSpeed);
    f.Action("Press", &PlayerInfoItemBlockElement::Press);
}

void PlayerInfoItemBlockElement::Show(Ref<Picture> picture, bool isAvaliable, bool isInUse) {
    Object().SetScale(1);
    icon->picture = picture;
    icon->color = isAvaliable ? avaliableColor : unavaliableColor;
    if (lock) lock->SetActive(!isAvaliable);
    isActive = isInUse;
    // A fade still running has to end first, or one routine would raise the opacity while the
    // other lowers it.
    Stop(haloRoutine);
    if (isActive) {
        SetActiveBackColor();
        SetActiveBorderColor();
        haloRoutine = Start(ShowActiveHalo());
    } else {
        SetDefaultBackColor();
        // The border takes the tint that the icon got above, so it is dimmed along with it. The
        // icon has to be coloured first.
        SetBorderColor(icon->color);
        // IsActive() asks about the component, while isActive tells whether the thing is in use.
        // An element that isn't active has no fade to show, so its halo goes off at once.
        if (!IsActive()) halo->Object().SetActive(false);
        haloRoutine = Start(HideActiveHalo()); // if it is seen
    }
}

// --- Colours

void PlayerInfoItemBlockElement::SetBorderColor(Color color) const {
    Tint(changeColorImages, color);
}

void PlayerInfoItemBlockElement::SetDefaultBackColor() const {
    Tint(changeColorBackImages, defaultBackImageColor);
}

void PlayerInfoItemBlockElement::SetActiveBackColor() const {
    Tint(changeColorBackImages, activeColor);
}

void PlayerInfoItemBlockElement::SetActiveBorderColor() const {
    // The border is opaque, whatever opacity the field holds.
    SetBorderColor(activeBorderColor.WithAlpha(1));
}

// To be called after Show, which gives the icon its colour.
void PlayerInfoItemBlockElement::SetTextColor() const {
    Tint(changeColorText, icon->color);
}

// --- The halo

Routine PlayerInfoItemBlockElement::ShowActiveHalo() {
    halo->Object().SetActive(true);
    while (halo->color.a < activeHaloAlpha) {
        // Goes on from the opacity that an interrupted fade left. At speed 3 a frame of 0.05
        // seconds adds 0.15, so 0 to 1 takes a third of a second; min keeps the last step from
        // going beyond.
        halo->color.a = std::min(halo->color.a + Clock::Delta() * animationSpeed, activeHaloAlpha);
        co_await NextFrame();
    }
}

Routine PlayerInfoItemBlockElement::HideActiveHalo() {
    while (halo->color.a > 0) {
        halo->color.a = std::max(halo->color.a - Clock::Delta() * animationSpeed, 0.0f);
        co_await NextFrame();
    }
    // Switched off only once it is clear, so that the fade can be seen.
    halo->Object().SetActive(false);
}
