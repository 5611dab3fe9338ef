#include "game/ui/dialogs/DialogBehavior.h"

#include "engine/input/Keys.h"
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
    CallLater(secondsUntilItIsGone, &DialogBehavior::EndHide);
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
    IsShown() ? DialogBehavior::ShowDialog() : ShowDialog();
}

void DialogBehavior::Frame() {
    const bool isUnderWindow = DialogManager::Instance && DialogManager::Instance->IsUnderWindow();
    if (IsShown() && Keys::IsBackPressed() && !isUnderWindow) TakeBackKey();
}

void DialogBehavior::EndHide() {
    Object().Destroy();
    ActivateOnDialogHide();
}

void DialogBehavior::OnDestroy() {
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
}
