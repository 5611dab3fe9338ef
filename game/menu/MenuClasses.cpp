/*
 * Registers the main menu's components under the names by which templates refer to them.
 * Everything happens in one function, so the names exist only once it has been called, and that
 * has to be before a template using them is read. The order of the calls follows the names and
 * carries no meaning of its own.
 */
#include "game/menu/MenuClasses.h"

#include "engine/scene/Classes.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuButtons.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/ScreenElementsState.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/bars/BottomButton.h"
#include "game/menu/bars/FreeInflowViews.h"
#include "game/menu/bars/FrontPanelController.h"
#include "game/menu/bars/InfoSquareButton.h"
#include "game/menu/bars/MiniGamesButton.h"
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/menu/cards/LastModeIconHidder.h"
#include "game/menu/cards/MainMenuBigBlockControler.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/menu/cards/RibbonHidder.h"
#include "game/menu/cards/RowHeading.h"
#include "game/menu/cards/ScrollRectWithAdditionalEvent.h"
#include "game/menu/cards/SmallBlocksGrid.h"
#include "game/menu/cards/SwitchObjectsByConditionOfEarnedLevel.h"
#include "game/menu/player/LevelDisplay.h"
#include "game/menu/player/PlayerInfoBlock.h"
#include "game/menu/player/PlayerInfoButtonBehavior.h"
#include "game/menu/player/ScreenPart.h"
#include "game/menu/rooms/MatchRunner.h"
#include "game/menu/rooms/OfflineRoomDataButton.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/menu/rooms/RoomBlockParameters.h"
#include "game/menu/rooms/RoomPicture.h"
#include "game/menu/search/MatchmakingAnimatedAvatar.h"
#include "game/menu/search/MatchmakingMovingCurrencyContainer.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/menu/search/MatchmakingWindowBackground.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/menu/settings/LeftSettingsContainer.h"
#include "game/menu/settings/SettingsFullscreenWindowBehavior.h"
#include "game/menu/settings/SettingsWindow.h"
#include "game/menu/settings/TabSettingsPageBehavior.h"
#include "game/menu/sign/MainLogoBone.h"
#include "game/menu/sign/MainLogoContainer.h"
#include "game/menu/sign/MainMenuAnimator.h"

// A new menu component needs its include above and a line here; without the line, templates have
// no name for it. Each string repeats the class name letter for letter. The compiler checks the
// class but not the string, so a typing error there shows up only when a template asks for the
// name. Renaming a class therefore means deciding about the string separately: templates that
// carry the old name depend on it staying as it is.
void AddMenuClasses() {
    Classes::Add<ABTestFlowObjectsContainerMainMenuScene>("ABTestFlowObjectsContainerMainMenuScene");
    Classes::Add<ABTestFlowObjectsMoverMainMenuScene>("ABTestFlowObjectsMoverMainMenuScene");
    // BackButton and SettingsButton are listed, but their base CornerButton is not: it leaves
    // IsWanted pure virtual, so no object of it can be made.
    Classes::Add<BackButton>("BackButton");
    Classes::Add<BigBlockBehavior>("BigBlockBehavior");
    // Comes from MenuButtons.h together with BackButton, CloseChallengeButton and SettingsButton.
    // One header can thus stand behind several entries, and the includes cannot be matched to the
    // lines one to one.
    Classes::Add<BigBlockSaver>("BigBlockSaver");
    Classes::Add<BigBlocksGrid>("BigBlocksGrid");
    Classes::Add<BottomButton>("BottomButton");
    Classes::Add<CloseChallengeButton>("CloseChallengeButton");
    // This name ends in AbText, the next in AbTestText. The difference is part of the names, so
    // neither should be adapted to the other here alone.
    Classes::Add<FacebookChipsAbText>("FacebookChipsAbText");
    Classes::Add<FreeChipsAbTestText>("FreeChipsAbTestText");
    Classes::Add<FrontPanelController>("FrontPanelController");
    Classes::Add<InfoSquareButton>("InfoSquareButton");
    // The spelling with a double d is that of the class, and RibbonHidder below shares it.
    // Correcting only the string would cut off the templates that use it.
    Classes::Add<LastModeIconHidder>("LastModeIconHidder");
    Classes::Add<LeftContainerButton>("LeftContainerButton");
    Classes::Add<LeftSettingsContainer>("LeftSettingsContainer");
    Classes::Add<LevelDisplay>("LevelDisplay");
    Classes::Add<MainLogoBone>("MainLogoBone");
    Classes::Add<MainLogoBoneShadow>("MainLogoBoneShadow");
    Classes::Add<MainLogoContainer>("MainLogoContainer");
    Classes::Add<MainMenuAnimator>("MainMenuAnimator");
    // Controler with a single l is likewise the registered name and has to match what templates
    // say.
    Classes::Add<MainMenuBigBlockControler>("MainMenuBigBlockControler");
    Classes::Add<MainMenuButtonScript>("MainMenuButtonScript");
    Classes::Add<MainMenuCameraBehavior>("MainMenuCameraBehavior");
    // Declared in MainMenuWindowsInfo.h, beside the class that keeps the windows.
    // MainMenuWindowData from the same header has no entry, since it is a plain struct and not a
    // Component.
    Classes::Add<MainMenuConnector>("MainMenuConnector");
    Classes::Add<MainMenuManager>("MainMenuManager");
    Classes::Add<MainMenuWindowsInfo>("MainMenuWindowsInfo");
    // Capital letters sort before small ones here, which is why MatchRunnerButton precedes the
    // Matchmaking names.
    Classes::Add<MatchRunnerButton>("MatchRunnerButton");
    Classes::Add<MatchmakingAnimatedAvatar>("MatchmakingAnimatedAvatar");
    Classes::Add<MatchmakingMovingCurrencyContainer>("MatchmakingMovingCurrencyContainer");
    Classes::Add<MatchmakingWindow>("MatchmakingWindow");
    Classes::Add<MatchmakingWindowBackground>("MatchmakingWindowBackground");
    Classes::Add<MatchmakingWindowTab>("MatchmakingWindowTab");
    // Registered separately from MatchmakingWindowTab, because each seat is a component of its own
    // that the tab refers to through its players field.
    Classes::Add<MatchmakingWindowTabElement>("MatchmakingWindowTabElement");
    Classes::Add<MenuHistory>("MenuHistory");
    Classes::Add<MiniGamesButton>("MiniGamesButton");
    Classes::Add<OfflineRoomDataButton>("OfflineRoomDataButton");
    Classes::Add<PlayerCountButtonScript>("PlayerCountButtonScript");
    Classes::Add<PlayerInfoBlock>("PlayerInfoBlock");
    Classes::Add<PlayerInfoButtonBehavior>("PlayerInfoButtonBehavior");
    Classes::Add<RibbonHidder>("RibbonHidder");
    Classes::Add<RoomBigBlocksGrid>("RoomBigBlocksGrid");
    Classes::Add<RoomBlockParameters>("RoomBlockParameters");
    Classes::Add<RoomDataButton>("RoomDataButton");
    Classes::Add<RoomPicture>("RoomPicture");
    Classes::Add<RowHeading>("RowHeading");
    Classes::Add<ScratcherAbTest>("ScratcherAbTest");
    Classes::Add<ScreenElementsState>("ScreenElementsState");
    Classes::Add<ScreenPart>("ScreenPart");
    Classes::Add<ScreenSwitcherMainMenu>("ScreenSwitcherMainMenu");
    Classes::Add<ScrollRectWithAdditionalEvent>("ScrollRectWithAdditionalEvent");
    Classes::Add<SettingsButton>("SettingsButton");
    Classes::Add<SettingsFullscreenWindowBehavior>("SettingsFullscreenWindowBehavior");
    Classes::Add<SettingsWindow>("SettingsWindow");
    Classes::Add<SmallBlockBehavior>("SmallBlockBehavior");
    Classes::Add<SmallBlocksGrid>("SmallBlocksGrid");
    Classes::Add<SocialButton>("SocialButton");
    Classes::Add<SwitchObjectsByConditionOfEarnedLevel>("SwitchObjectsByConditionOfEarnedLevel");
    Classes::Add<TabSettingsPageBehavior>("TabSettingsPageBehavior");
}
