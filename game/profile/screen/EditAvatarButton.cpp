/*
 * Leads from the pencil to the page of avatars, and fades the pencil in and out. Hide refuses
 * presses at once but switches the object off only after a delay, which Show can still call off.
 */
#include "game/profile/screen/EditAvatarButton.h"

#include "engine/scene/Animator.h"
#include "game/profile/PlayerName.h"
#include "game/profile/screen/PlayerFullscreenWindowBehavior.h"

namespace {

// Leaves the animator time to play Hide before the object goes off.
constexpr float hideSeconds = 0.2f;

}

void EditAvatarButton::Fields(FieldList& f) {
    f("playerName", playerName);
    f("playerScreen", playerScreen);
    f("avatarsPage", avatarsPage);
    f("interactable", interactable);
    f.Action("Press", &EditAvatarButton::Press);
}

void EditAvatarButton::Press() {
    if (!interactable) return;
    playerScreen->SwitchPage(avatarsPage->pageType);
    playerName->Activate(false);
}

void EditAvatarButton::Show() {
    // Otherwise the end of an earlier Hide would switch off the button that has just been shown.
    Stop(hiding);
    interactable = true;
    Object().SetActive(true);
    Object().Get<Animator>()->Set("Show", true);
}

void EditAvatarButton::Hide() {
    // A second call would overwrite the handle of the first delay, and Show could no longer stop
    // that one.
    if (!interactable) return;
    interactable = false;
    Object().Get<Animator>()->Set("Hide", true);
    hiding = CallLater(hideSeconds, &EditAvatarButton::EndHide);
}

void EditAvatarButton::EndHide() {
    Object().SetActive(false);
}
