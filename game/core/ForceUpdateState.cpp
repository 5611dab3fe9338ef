/*
 * Puts the player before the update view and leaves him there. Entering ends the hub and asks for
 * the scene; once that has loaded, the callback shows the view and takes the loading cover away.
 * Nothing here enters another state.
 */
#include "game/core/ForceUpdateState.h"

#include "game/core/Constants.h"
#include "game/core/ForceUpdateView.h"
#include "game/core/ILoadingCoverService.h"
#include "game/core/ISceneLoadService.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/LogProvider.h"
#include "game/ui/windows/IUIFactory.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("ForceUpdateState");

}

void ForceUpdateState::Enter() {
    logger.Info("Enter");
    if (const Ref<MainManager> hub = MainManager::I) hub->Dispose(); // or it goes on to the menu
    logger.Debug("Loading force update scene: {}", Constants::SceneName::ForceUpdate);
    Services::Get<ISceneLoadService>()->Load(Constants::SceneName::ForceUpdate, {},
                                             {this, &ForceUpdateState::SceneLoaded});
}

void ForceUpdateState::SceneLoaded() {
    logger.Debug("Creating and showing ForceUpdateView");
    if (const Ref<ForceUpdateView> view = Services::Get<IUIFactory>()->CreateForceUpdateView()) view->Show();
    // Comes after the view so that the cover fades from it, and also runs when no view was made.
    Services::Get<ILoadingCoverService>()->Hide(0);
}

void ForceUpdateState::Exit() {
    logger.Info("Exit");
}

void ForceUpdateState::Dispose() {
    logger.Debug("Dispose");
}
