#include "game/menu/ScreenSwitcherMainMenu.h"

#include "engine/scene/AsyncResult.h"
#include "engine/scene/Scenes.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/ProfileInfoStringParser.h"
#include "game/data/RoomData.h"
#include "game/data/RoomsCollection.h"
#include "game/data/UserData.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/RoomLoader.h"
#include "game/net/NetworkService.h"
#include "game/social/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/FullscreenWindowBehavior.h"
#include "game/ui/windows/MenuHistory.h"

#include <algorithm>
#include <utility>

namespace {

std::vector<Ref<SceneObject>>& History() {
    return MainMenuManager::I->menuHistory->history;
}

void Leave(SceneObject& screen) {
    const Ref<FullscreenWindowBehavior> window = screen.Get<FullscreenWindowBehavior>();
    if (window) window->HideWindow();
    if (!window || !window->IsShown)
        screen.SetActive(false); // or it still moves out, and then switches itself off
}

}

void ScreenSwitcherMainMenu::SwitchWindow(WindowType window) {
    if (window == currentWindow) return;
    currentWindow = window;
    OnScreenSwitched.Raise(window);
}

void ScreenSwitcherMainMenu::SwitchWindow(Ref<IWindow> window) {
    if (window) SwitchWindow(window->WindowType());
}

Ref<SceneObject> ScreenSwitcherMainMenu::MainMenu() const {
    return MainMenuManager::I->info->GetWindow(WindowType::MainMenuScroll);
}

Ref<SceneObject> ScreenSwitcherMainMenu::LeaderboardsScreen() const {
    return MainMenuManager::I->info->GetWindow(WindowType::Leaderboards);
}

// --- From screen to screen

void ScreenSwitcherMainMenu::GoToScreen(Ref<SceneObject> target, bool saveInHistory) {
    if (!target) return;
    std::vector<Ref<SceneObject>>& history = History();
    const bool isNew = currentScreen && currentScreen != target &&
                       std::ranges::find(history, currentScreen) == history.end();
    if (saveInHistory && isNew) history.push_back(currentScreen);
    Show(target);
}

void ScreenSwitcherMainMenu::GoToMainMenu(bool updateProfile) {
    Show(MainMenu());
    if (updateProfile) Start(EnterWithProfile());
}

// Behind all others lies the menu itself.
void ScreenSwitcherMainMenu::Back() {
    if (!UploadedSceneName.empty()) Scenes::Remove(std::exchange(UploadedSceneName, {}));
    std::vector<Ref<SceneObject>>& history = History();
    if (history.empty()) history.push_back(MainMenu());
    const Ref<SceneObject> last = history.back();
    history.pop_back();
    Show(last);
}

void ScreenSwitcherMainMenu::Show(Ref<SceneObject> screen) {
    Stop(switching);
    switching = Start(Change(std::exchange(currentScreen, screen), screen));
    SwitchWindow(screen->Get<IWindow>());
}

// No other can be opened before the new screen has been seen.
Routine ScreenSwitcherMainMenu::Change(Ref<SceneObject> old, Ref<SceneObject> next) {
    if (old && old != next) Leave(*old);
    next->SetActive(true);
    if (const Ref<FullscreenWindowBehavior> window = next->Get<FullscreenWindowBehavior>()) {
        window->ShowWindow();
        co_await Until([=] { return !window || window->IsShown; });
    }
    co_await NextFrame();
}

void ScreenSwitcherMainMenu::FinishSwitchHide() {
    Stop(switching);
}

void ScreenSwitcherMainMenu::GoToScene(std::string_view scene) {
    if (!CanGoToScene()) return;
    UploadedSceneName = scene;
    Scenes::Add(scene);
}

void ScreenSwitcherMainMenu::SetCameraAtTable() {
    if (const Ref<MainMenuCameraBehavior> camera = MainMenuManager::I->mainCamera) camera->StartMoveToTable();
}

void ScreenSwitcherMainMenu::SettingsTabPress(SettingsTabType type) {
    const Ref<SceneObject> settings = MainMenuManager::I->abTestContainer->settingsWindowA;
    const Ref<ISettingsTabs> tabs = settings ? settings->Get<ISettingsTabs>() : nullptr;
    if (tabs) tabs->TabButtonPress(type);
}

// --- Into the menu

void ScreenSwitcherMainMenu::UpdateState() {
    History().clear();
    if (SocialWrapperBase::GetToken().empty()) {
        Show(MainMenuManager::I->info->GetWindow(WindowType::LoginScreen));
    } else {
        GoToMainMenu(true);
    }
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
}

void ScreenSwitcherMainMenu::AfterProfile(bool showMainMenu, bool hideLoading) {
    History().clear();
    if (showMainMenu) Show(MainMenu());
    if (hideLoading && DialogManager::Instance) DialogManager::Instance->HideLoading();
}

void ScreenSwitcherMainMenu::SocialWrapperBase_OnAuth(bool value) {
    if (value && currentWindow == WindowType::LoginScreen) UpdateState();
}

// A request that is lost with its connection is made again with the next one.
Routine ScreenSwitcherMainMenu::EnterWithProfile() {
    const Ref<MainManager> hub = MainManager::I;
    const Ref<NetworkService> network = hub->networkService;
    const AsyncResult<WebResponse> reply;
    while (reply.IsPending()) {
        co_await Until([=] { return network->IsSignInComplete() && !hub->LostConnectionMain(); });
        network->RequestProfileInfo(
            "", {this, [reply](const WebResponse& response) { reply.Complete(response); }});
        co_await Until([=] { return !reply.IsPending() || hub->LostConnectionMain(); });
    }
    const bool isRead = ProfileInfoStringParser(*hub->dataService).TryParse(reply.Value().text);
    if (isRead && ReturnToMatch()) co_return;
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    hub->SetState(GameState::MainMenu);
    hub->dataService->Match().IsChallenge = false;
}

bool ScreenSwitcherMainMenu::ReturnToMatch() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const std::string& roomId = dataService->User().roomId;
    RoomData::Sample sample;
    if (roomId.empty() || !RoomData::TryLoadRoomSampleData(sample)) return false;

    RoomData& room = dataService->Room();
    room.SetPlayersMax(sample.playersMax);
    room.SetPlayersMin(sample.playersMin);
    room.sceneName = sample.sceneName;
    room.wager = sample.wager;
    room.winPoints = sample.winPoints;
    room.prizeMultiplier = sample.prizeMultiplier;
    room.token = SocialWrapperBase::GetToken();
    room.isFast = true;
    room.SceneType = RoomLoader::I->GetSceneTypeByRoomName(sample.sceneName);
    room.SetCurrentRoomId(roomId);
    dataService->RoomsCollection().SetPlayerCount(sample.playersMax);

    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->ShowLoading();
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    network->IgnoreOldVersionMessage = true;
    network->returningToMatchFromStart = true;
    network->AppendGameServer(true);
    MainManager::I->LoadGameSceneFast(room);
    return true;
}
