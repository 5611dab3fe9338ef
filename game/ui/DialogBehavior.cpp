/*
 * Enters a dialog in the manager's list before it shows and takes it out once dismissed; without a
 * manager it just shows and hides.
 */
#include "game/ui/DialogBehavior.h"

#include "game/ui/DialogManager.h"

void DialogBehavior::ShowDialog() {
    if (DialogManager::Instance) DialogManager::Instance->AddToOpenDialogs(this);
    Show();
}

void DialogBehavior::HideDialog() {
    Dismiss();
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
}

void DialogBehavior::OnDestroy() {
    // For a dialog destroyed without HideDialog; if it has already left the list, this does
    // nothing.
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
}
