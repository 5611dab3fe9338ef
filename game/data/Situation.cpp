/*
 * Holds what the player is at and which window is shown. Listeners are told after the fields have
 * changed, so they see the new values.
 */
#include "game/data/Situation.h"

#include "engine/scene/EnumNames.h"
#include "game/basics/LogProvider.h"
#include "game/table/OpenTable.h"

#include <utility>

// Raises the event even if the state stays the same, unlike SwitchWindow, which ignores the window
// already shown.
void Situation::SetState(GameState newState) {
    state = newState;
    LogProvider::GetLogger("MainManager").Info("GameState = {}", EnumNames<GameState>::Of(state));
    OnStateChanged.Raise(state);
}

void Situation::SwitchWindow(WindowType window) {
    if (window == currentWindow) return;
    Log::Info("InvokeOnWindowShown {}", EnumNames<WindowType>::Of(window));
    previousWindow = std::exchange(currentWindow, window);
    OnScreenSwitched.Raise(window);
}

bool Situation::IsGameState() {
    return OpenTable::Present() || state == GameState::Game || state == GameState::MatchMaking ||
           state == GameState::Victory || state == GameState::None;
}

// Here the state can overrule the table, unlike in IsGameState: Victory gives false even while a
// table is open, and LoadingFastGame gives true even while none is.
bool Situation::HasTable() {
    switch (state) {
    case GameState::MatchMaking:
    case GameState::LoadingFastGame: return true;
    case GameState::Loading: // the menu
    case GameState::Victory:
    case GameState::None: return false;
    default: return OpenTable::Present() != nullptr;
    }
}
