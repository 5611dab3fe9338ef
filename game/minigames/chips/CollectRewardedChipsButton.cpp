/*
 * Draws three states with two flags, one for open and one for taken. A press only hands its index
 * to the controller, which also decides the state and sets it from outside.
 */
#include "game/minigames/chips/CollectRewardedChipsButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/minigames/chips/FreeChipsController.h"

void CollectRewardedChipsButton::Fields(FieldList& f) {
    f("freeChipsController", freeChipsController);
    f("button", button);
    f("index", index);
    f("activeIconImage", activeIconImage);
    f("passiveIconImage", passiveIconImage);
    f("collectText", collectText);
    f("collectedText", collectedText);
    f("backgroundGo", backgroundGo);
    f("chipsImage", chipsImage);
    f("chipsOn", chipsOn);
    f("chipsOff", chipsOff);
    f("circleImage", circleImage);
    f("circleOn", circleOn);
    f("circleOff", circleOff);
}

void CollectRewardedChipsButton::Created() {
    button->OnClick.Add(this, &CollectRewardedChipsButton::Press);
}

void CollectRewardedChipsButton::Press() {
    freeChipsController->ShowRewardedAd(index);
}

// False means already watched, not merely closed: it gives the taken look, while true gives the
// open one.
void CollectRewardedChipsButton::SetWatchable(bool isWatchable) {
    Show(isWatchable, !isWatchable);
}

// Neither open nor taken, so it keeps the icon and text of an unwatched video but has the dull
// pictures and can't be pressed.
void CollectRewardedChipsButton::SetAvailableButNotActive() {
    Show(false, false);
}

void CollectRewardedChipsButton::Show(bool isOpen, bool isTaken) {
    button->SetInteractable(isOpen);
    activeIconImage->SetActive(!isTaken);
    collectText->SetActive(!isTaken);
    passiveIconImage->SetActive(isTaken);
    collectedText->SetActive(isTaken);
    backgroundGo->SetActive(isOpen);
    chipsImage->picture = isOpen ? chipsOn : chipsOff;
    circleImage->picture = isOpen ? circleOn : circleOff;
}
