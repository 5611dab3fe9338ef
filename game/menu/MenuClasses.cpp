#include "game/menu/MenuClasses.h"

#include "engine/scene/Classes.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MatchmakingMovingCurrencyContainer.h"
#include "game/menu/MatchmakingWindow.h"
#include "game/menu/MatchmakingWindowTab.h"
#include "game/menu/MenuScreen.h"
#include "game/menu/RoomBigBlocksGrid.h"
#include "game/menu/RoomLoader.h"
#include "game/menu/ScreenSwitcherMainMenu.h"

void AddMenuClasses() {
    Classes::Add<ABTestFlowObjectsContainerMainMenuScene>("ABTestFlowObjectsContainerMainMenuScene");
    Classes::Add<MainMenuCameraBehavior>("MainMenuCameraBehavior");
    Classes::Add<MainMenuManager>("MainMenuManager");
    Classes::Add<MainMenuWindowsInfo>("MainMenuWindowsInfo");
    Classes::Add<MatchmakingMovingCurrencyContainer>("MatchmakingMovingCurrencyContainer");
    Classes::Add<MatchmakingWindow>("MatchmakingWindow");
    Classes::Add<MatchmakingWindowTab>("MatchmakingWindowTab");
    Classes::Add<MatchmakingWindowTabElement>("MatchmakingWindowTabElement");
    Classes::Add<MenuScreen>("MenuScreen");
    Classes::Add<RoomBigBlocksGrid>("RoomBigBlocksGrid");
    Classes::Add<RoomLoader>("RoomLoader");
    Classes::Add<ScreenSwitcherMainMenu>("ScreenSwitcherMainMenu");
}
