/*
 * Keeps a stack of the screens left behind and swaps the visible one. GoToScreen pushes the
 * current screen and Back pops the last; both pass through Show, which starts the swap as a
 * routine and announces it by SwitchWindow. InitMainMenu starts the stack afresh and chooses
 * between login and menu. With a token it also asks for the profile, whose answer leads either
 * back into a running match or on into the menu. The current window is static, while the stack
 * belongs to the component.
 */
#include "game/ui/MenuHistory.h"

#include "engine/scene/AsyncResult.h"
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
#include "game/social/AuthData.h"
#include "game/social/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <array>

namespace {

// The way back from any screen ends at one of them.
constexpr std::array offlineWindows = {WindowType::None, WindowType::LoginScreen, WindowType::MainMenuScroll,
                                       WindowType::OfflineGameScreen};

}

bool MenuHistory::AtOfflineWindow() const {
    return std::ranges::find(offlineWindows, currentWindow) != offlineWindows.end();
}

// Only records and announces the change: neither the stack nor the scene's objects are touched.
// The value is stored before the event, so listeners that ask for CurrentWindow get the new one.
void MenuHistory::SwitchWindow(WindowType window) {
    if (window == currentWindow) return;
    currentWindow = window;
    OnScreenSwitched.Raise(window);
}

// Asking for the screen that already shows does nothing, so it is not pushed onto its own history.
void MenuHistory::GoToScreen(WindowType window) {
    if (window == currentWindow) return;
    history.push_back(currentWindow);
    Show(window);
}

// Behind all others lies the menu itself.
void MenuHistory::Back() {
    // The entry pushed here is popped again just below, so the stack ends empty as before.
    if (history.empty()) history.push_back(WindowType::MainMenuScroll);
    const WindowType last = history.back();
    history.pop_back();
    Show(last);
}

// Leaves the history alone; callers must have pushed or popped already.
void MenuHistory::Show(WindowType window) {
    const Ref<MainMenuWindowsInfo> info = MainMenuManager::I->info;
    Stop(switching);
    // The old window has to be looked up before SwitchWindow overwrites currentWindow.
    switching = Start(Change(info->GetWindow(currentWindow), info->GetWindow(window)));
    SwitchWindow(window);
}

// No other can be opened before the new screen has been seen.
Routine MenuHistory::Change(Ref<SceneObject> old, Ref<SceneObject> next) {
    // Off comes before on, since both can be the same object: when the menu is shown again while
    // it is current, the other order would leave it hidden.
    if (old) old->SetActive(false);
    if (next) next->SetActive(true);
    co_await NextFrame();
}

void MenuHistory::SetCameraAtTable() {
    if (const Ref<MainMenuCameraBehavior> camera = MainMenuManager::I->mainCamera) camera->StartMoveToTable();
}

void MenuHistory::InitMainMenu(bool showMainMenu, bool hideLoading) {
    // Back must not lead to screens from before this entry.
    history.clear();
    if (!showMainMenu) {
        if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    } else if (SocialWrapperBase::GetToken().empty()) {
        Show(WindowType::LoginScreen);
    } else {
        Show(WindowType::MainMenuScroll);
        // Runs on beside this method, so the menu is already chosen while the profile is still
        // awaited.
        Start(EnterWithProfile());
    }
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    if (hideLoading && dialogs) dialogs->HideLoading();
}

// A request that is lost with its connection is made again with the next one.
Routine MenuHistory::EnterWithProfile() {
    const Ref<MainManager> hub = MainManager::I;
    const Ref<NetworkService> network = hub->networkService;
    // The callback holds a copy that shares its state with this one; completing the copy ends the
    // loop.
    const AsyncResult<WebResponse> reply;
    while (reply.IsPending()) {
        co_await Until([=] { return network->IsSignInComplete() && !hub->LostConnectionMain(); });
        network->RequestProfileInfo(
            "", {this, [reply](const WebResponse& response) { reply.Complete(response); }});
        // Wakes on an answer or a lost connection. After a loss the reply is still pending, so the
        // loop waits for sign-in and connection again and sends a new request.
        co_await Until([=] { return !reply.IsPending() || hub->LostConnectionMain(); });
    }
    // Parsing comes first, because ReturnToMatch takes the room's id from the data service that
    // the parser is given. If it returns to a match, the steps below are skipped and the loading
    // cover stays up.
    const bool isRead = ProfileInfoStringParser(*hub->dataService).TryParse(reply.Value().text);
    if (isRead && ReturnToMatch()) co_return;
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    hub->SetState(GameState::MainMenu);
    hub->dataService->Match().IsChallenge = false;
}

// Needs both a room id in the user's data and a stored sample of the room. Without either it
// returns false before the room or the network is changed, and the caller goes on to the menu.
bool MenuHistory::ReturnToMatch() {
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

void MenuHistory::SetupRegistraionFlow() {
    // The reset has to come first, or it would wipe the flow set below.
    AuthData::I = {};
    AuthData::I.flow = "b";
}
