/*
 * Sends the main manager into its lost connection mode when the developer key is pressed; without
 * a manager, a press does nothing.
 */
#include "game/diagnostics/DeveloperKey.h"

#include "game/core/MainManager.h"

void DeveloperKey::Created() {
    Keys::OnPressed.Add(this, &DeveloperKey::Press);
}

void DeveloperKey::Press(Keys::Key key) {
    const Ref<MainManager> hub = MainManager::I;
    if (key == Keys::Key::Developer && hub) hub->SetLostConnectionModeMain();
}
