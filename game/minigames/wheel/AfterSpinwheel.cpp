/*
 * Waits after the big wheel has closed until the menu shows a screen with cards, runs the light
 * game if it is due, and then raises OnSpinwheelClose. A further WheelHasGone before that replaces
 * the waiting routine, so a single one goes on.
 */
#include "game/minigames/wheel/AfterSpinwheel.h"

#include "engine/scene/AsyncResult.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW3132.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/bars/FrontPanelController.h"
#include "game/menu/cards/BlockBehavior.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

#include <utility>

namespace {

bool IsAtCards() {
    const Ref<SceneObject> screen = MainMenuManager::I->menuHistory->CurrentScreen();
    return screen && screen->Get<IBlocksScreen>();
}

bool IsLightGameDue() {
    const RemoteConfigData& config = Services::Get<IDataService>()->RemoteConfig();
    return PW3132_AbTestCondition(config).Condition() && !Situation::LostConnectionMain() &&
           PW3132_OneTimePerDayCondition().Condition();
}

}

void AfterSpinwheel::WheelHasGone() {
    MainMenuManager::I->abTestContainer->topPanel->SetInteractibleToButtons(true);
    Stop(goingOn); // he was in the store, and came back to the wheel
    goingOn = Start(GoOn());
}

Routine AfterSpinwheel::GoOn() {
    co_await Until(&IsAtCards);
    if (IsLightGameDue()) {
        const AsyncResult<bool> isOver;
        Services::Get<WindowService>()->ShowFreeChipsRouletteView(isOver);
        // The day is marked as soon as the window is asked for, not when the game ends, so
        // breaking it off does not bring it back the same day.
        PW3132_OneTimePerDayCondition().SetLastDay();
        co_await isOver;
    }
    // Emptied before it is raised: the handlers hear this closing once, and those added meanwhile
    // wait for the next.
    std::exchange(MainMenuManager::OnSpinwheelClose, {}).Raise();
}
