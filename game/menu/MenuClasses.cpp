#include "game/menu/MenuClasses.h"

#include "engine/scene/Classes.h"
#include "game/menu/BigBlockBehavior.h"
#include "game/menu/BigBlocksGrid.h"
#include "game/menu/BottomButton.h"
#include "game/menu/MainLogoContainer.h"
#include "game/menu/MainMenuBigBlockControler.h"
#include "game/menu/MainMenuButtonScript.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MatchmakingAnimatedAvatar.h"
#include "game/menu/MatchmakingMovingCurrencyContainer.h"
#include "game/menu/MatchmakingWindow.h"
#include "game/menu/MatchmakingWindowTab.h"
#include "game/menu/MenuScreen.h"
#include "game/menu/NotOpenYet.h"
#include "game/menu/OfflineRoomDataButton.h"
#include "game/menu/RibbonHidder.h"
#include "game/menu/RoomBigBlocksGrid.h"
#include "game/menu/RoomBlockParameters.h"
#include "game/menu/RoomLoader.h"
#include "game/menu/RoomPicture.h"
#include "game/menu/RoomPreviewManager.h"
#include "game/menu/RowHeading.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/ScrollRectWithAdditionalEvent.h"
#include "game/menu/SwitchObjectsByConditionOfEarnedLevel.h"

void AddMenuClasses() {
    Classes::Add<ABTestFlowObjectsContainerMainMenuScene>("ABTestFlowObjectsContainerMainMenuScene");
    Classes::Add<BigBlockBehavior>("BigBlockBehavior");
    Classes::Add<BigBlocksGrid>("BigBlocksGrid");
    Classes::Add<BottomButton>("BottomButton");
    Classes::Add<MainLogoContainer>("MainLogoContainer");
    Classes::Add<MainMenuButtonScript>("MainMenuButtonScript");
    Classes::Add<MainMenuCameraBehavior>("MainMenuCameraBehavior");
    Classes::Add<MainMenuManager>("MainMenuManager");
    Classes::Add<MainMenuWindowsInfo>("MainMenuWindowsInfo");
    Classes::Add<MatchmakingAnimatedAvatar>("MatchmakingAnimatedAvatar");
    Classes::Add<MatchmakingMovingCurrencyContainer>("MatchmakingMovingCurrencyContainer");
    Classes::Add<MatchmakingWindow>("MatchmakingWindow");
    Classes::Add<MatchmakingWindowTab>("MatchmakingWindowTab");
    Classes::Add<MatchmakingWindowTabElement>("MatchmakingWindowTabElement");
    Classes::Add<MenuScreen>("MenuScreen");
    Classes::Add<NotOpenYet>("NotOpenYet");
    Classes::Add<OfflineRoomDataButton>("OfflineRoomDataButton");
    Classes::Add<PlayerCountButtonScript>("PlayerCountButtonScript");
    Classes::Add<RoomBigBlocksGrid>("RoomBigBlocksGrid");
    Classes::Add<RoomBlockParameters>("RoomBlockParameters");
    Classes::Add<RoomDataButton>("RoomDataButton");
    Classes::Add<RoomLoader>("RoomLoader");
    Classes::Add<RoomPicture>("RoomPicture");
    Classes::Add<RoomPreviewManager>("RoomPreviewManager");
    Classes::Add<RowHeading>("RowHeading");
    Classes::Add<MainMenuBigBlockControler>("MainMenuBigBlockControler");
    Classes::Add<RibbonHidder>("RibbonHidder");
    Classes::Add<ScreenSwitcherMainMenu>("ScreenSwitcherMainMenu");
    Classes::Add<ScrollRectWithAdditionalEvent>("ScrollRectWithAdditionalEvent");
    Classes::Add<SwitchObjectsByConditionOfEarnedLevel>("SwitchObjectsByConditionOfEarnedLevel");
}
