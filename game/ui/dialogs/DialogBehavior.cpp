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
    if (!IsShown()) return;
    Hide();
    CallLater(secondsUntilItIsGone, &DialogBehavior::EndHide);
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
}

void DialogBehavior::EndHide() {
    Object().Destroy();
    ActivateOnDialogHide();
}

void DialogBehavior::OnDestroy() {
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
}
