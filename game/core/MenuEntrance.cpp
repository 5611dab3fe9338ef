#include "game/core/MenuEntrance.h"

#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/TournamentData.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/net/ProfileInfoHelper.h"
#include "game/profile/LevelInfo.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/WindowService.h"

#include <fmt/format.h>

namespace {

// Without a menu the answer is no, so a wait on this ends when the menu goes.
bool IsMenuBusy() {
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    return menu && menu->menuHistory->CanNotSwitchWindow();
}

void ReportChipsLostToBots() {
    const int amount = ProfileInfoHelper::PlayerLoseToBotAmount();
    if (amount > 0) Services::Get<NetworkService>()->SendBankAdd(amount);
}

}

// Only a stored token is asked for, not whether the server accepts it.
bool IsSignedIn() {
    return !SocialWrapperBase::GetToken().empty();
}

// A menu that still waits for the profile counts as well: it is on the screen already.
bool IsInMenu() {
    const GameState state = Situation::PresentState();
    return state == GameState::MainMenu || state == GameState::WatingForProfile;
}

void LeaveLastScene() {
    Services::Get<IDataService>()->Tournament().Reset();
    NetworkService& network = *Services::Get<NetworkService>();
    network.winTournament = network.returningToMatchFromStart = false;
    // There is no level when the game comes from its start and not from a match.
    if (const Ref<Level> level = Level::I) level->DisableTimeoutParticles();
    BoneSkinInfo::I->ResetBoneInfo();
    DialogManager::Instance->matchmakingWindowA->HideWindow();
}

void EnterMenuAgain() {
    MainMenuManager::I->HideLogo();
    Services::Get<NetworkService>()->UpdateProfile();
    if (const Ref<MainMenuCameraBehavior> camera = MainMenuManager::I->mainCamera)
        camera->StartSetIdleForce();
}

bool IsMenuCameraMoving() {
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    const Ref<MainMenuCameraBehavior> camera = menu ? menu->mainCamera : nullptr;
    return camera && camera->InTransition();
}

Routine OpenMenuWindow(WindowType window) {
    const Ref<MainMenuWindowsInfo> info = MainMenuManager::I->info;
    if (window == WindowType::RoomScroll) {
        const Ref<RoomBigBlocksGrid> rooms = info->GetWindow<RoomBigBlocksGrid>(window);
        if (rooms) {
            IDataService& data = *Services::Get<IDataService>();
            // The room and the kind of game last played are set before the window opens, so that
            // it opens with them.
            rooms->SetSelectedRoom(data.Room());
            rooms->game = MatchStartConfig::Last(data).game;
        }
    }
    co_await NextFrame();
    co_await While(&IsMenuBusy);
    co_await EndOfFrame();
    // Looked at again after the waits, during which the player may have left the menu.
    if (!info || !IsInMenu()) co_return;
    info->OpenWindow(window);
    // The caller uncovers the menu next, so this ends only when window and camera have come to
    // rest.
    co_await While([] { return IsMenuBusy() || IsMenuCameraMoving(); });
}

void SettleInMenu(WindowType window) {
    // Outside the menu this is null, which skips the music and the camera; the rest is done all
    // the same.
    const Ref<MainMenuManager> menu = IsInMenu() ? MainMenuManager::I : nullptr;
    if (IsSignedIn())
        Services::Get<IDataService>()->Tutorial().Tutorial.Set(TutorialType::FirstEnterMainMenu, true);
    ReportChipsLostToBots();
    const bool hasRoomMusic = window == WindowType::RoomScroll || window == WindowType::TournamentScroll;
    if (menu && !hasRoomMusic) menu->PlayMenuMusic();
    // Cleared this late because EnterMenuFirst still reads it earlier in the same load.
    MainManager::SetFirstLoading(false);
    if (menu && menu->mainCamera) menu->mainCamera->SetAnimatorSpeedToDefaultValue();
}

void ShowMenuNotices() {
    MainManager& hub = *MainManager::I;
    if (!IsInMenu() || hub.LostConnectionMain() || hub.oldVersion) return;
    const Ref<IDataService> dataService = hub.dataService;
    OldUiFlow& flow = dataService->Settings().OldUiFlow;
    const bool isXpShown = PW1916_AbTestCondition(dataService->RemoteConfig()).Condition();
    const PW1916_XpEarnedCondition xp(dataService->Player());
    // The game may have ended since the player reached the level.
    hub.networkService->EarnLevelGift();
    if (hub.networkService->HasLevelGift()) {
        const int level = dataService->Player().Level();
        DialogManager::Instance->ShowLevelDialog(LevelInfo::I->GetData(level).Name, level);
        hub.someDialogWasShownWhileLoadingMainMenu = true;
        // The level dialog and the ring dialog each reset the XP count, and the condition at the
        // end is asked only after that.
        if (isXpShown) xp.ResetXpBefore();
    }
    if (flow.ShowRingDialog) {
        hub.TryToShowNewRingDialogWhileLoadingMainMenu();
        if (isXpShown) xp.ResetXpBefore();
    }
    // With 40 XP earned the view reads "+40 XP".
    if (isXpShown && xp.Condition())
        Services::Get<WindowService>()->ShowEarnedXpView(fmt::format("+{} XP", xp.GetXpEarned()));
}
