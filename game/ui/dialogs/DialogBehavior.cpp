/*
 * Takes a dialog from its opening, perhaps through a wait, to its destruction, and keeps the
 * manager's list of open dialogs in step. HideDialog takes it off that list at once, while EndHide
 * destroys the object only after a delay that leaves time for it to move out.
 */
#include "game/ui/dialogs/DialogBehavior.h"

#include "engine/scene/SceneObject.h"
#include "game/ui/DialogManager.h"

namespace {

constexpr float secondsUntilItIsGone = 0.5f; // longer than it is seen

}

void DialogBehavior::Fields(FieldList& f) {
    f("type", type);
    f("cover", cover);
}

void DialogBehavior::ShowDialog() {
    if (DialogManager::Instance) DialogManager::Instance->AddToOpenDialogs(this);
    Show();
}

void DialogBehavior::HideDialog() {
    if (!IsOpen()) return;
    isWaiting = false;
    Hide();
    Routines::StartFree(EndHide(this));
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
}

void DialogBehavior::Wait() {
    isWaiting = true;
    Object().SetActive(false);
    if (DialogManager::Instance) DialogManager::Instance->AddToOpenDialogs(this);
}

// It may have been seen before.
void DialogBehavior::EndWait() {
    isWaiting = false;
    Object().SetLast();
    // The qualified call goes past overrides, so a dialog that was shown before doesn't repeat
    // their opening work.
    IsShown() ? DialogBehavior::ShowDialog() : ShowDialog();
}

// In real time, as it moves: the first match may stand still below.
Routine DialogBehavior::EndHide(Ref<DialogBehavior> dialog) {
    co_await RealSeconds(secondsUntilItIsGone);
    // Something else may have destroyed the dialog during the delay.
    if (!dialog) co_return;
    dialog->Object().Destroy();
    dialog->ActivateOnDialogHide();
}

void DialogBehavior::OnDestroy() {
    // For a dialog that is destroyed without HideDialog. After HideDialog this is a second
    // removal, which the manager has to bear.
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
}
