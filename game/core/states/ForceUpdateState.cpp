/*
 * Takes a player out of the running game and into the update scene. Enter disposes of the main
 * manager and then loads the scene with SceneLoaded as its callback, which shows the window before
 * it lifts the loading cover. Exit and Dispose only log.
 */
#include "game/core/states/ForceUpdateState.h"

#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/core/states/ForceUpdateView.h"
#include "game/services/Constants.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/ISceneLoadService.h"
#include "game/services/Services.h"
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
    // The cover goes even if no window was created, so the scene is not left hidden.
    Services::Get<ILoadingCoverService>()->Hide(0);
}

void ForceUpdateState::Exit() {
    logger.Info("Exit");
}

void ForceUpdateState::Dispose() {
    logger.Debug("Dispose");
}
