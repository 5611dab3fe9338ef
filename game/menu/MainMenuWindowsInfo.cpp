/*
 * Opens the menu's windows by type, be they objects in the menu, made from a template on first
 * use, or scenes of their own. OpenWindow is the common way: the store and the rooms prepare their
 * window and then go through it, while matchmaking starts the search in the window the dialogs
 * hold. A scene laid over the menu is fitted in by MainMenuConnector, which removes the scene
 * again when it is destroyed.
 */
#include "game/menu/MainMenuWindowsInfo.h"

#include "engine/scene/EnumNames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW2854.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/services/Services.h"
#include "game/store/StoreFullscreenWindowBehavior.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <functional>

namespace {

constexpr float secondsUntilStorePage = 0.5f;

// With an operation that opens it.
template<class Operation, class... Args>
void Open(Operation operation, const Args&... args) {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    if (dialogs && dialogs->matchmakingWindowA) std::invoke(operation, *dialogs->matchmakingWindowA, args...);
    IDataService& data = *Services::Get<IDataService>();
    // A tutorial match is left out of the count.
    if (!data.Match().isTutorial) PW2854_CountMatch(data.RemoteConfig());
    MenuHistory::SwitchWindow(WindowType::Mathchmaking);
}

}

void MainMenuWindowData::Fields(FieldList& f) {
    f("type", type);
    f("template", windowTemplate);
    f("window", window);
    f("sceneName", sceneName);
}

MainMenuWindowData* MainMenuWindowsInfo::GetWindowData(WindowType type) {
    const auto found = std::ranges::find(windowsData, type, &MainMenuWindowData::type);
    // Points at the entry itself, not a copy, so that GetWindow can keep the window it makes
    // there.
    if (found != windowsData.end()) return &*found;
    Log::Error("No data for window {}", EnumNames<WindowType>::Of(type));
    return nullptr;
}

Ref<SceneObject> MainMenuWindowsInfo::GetWindow(WindowType type) {
    MainMenuWindowData* data = GetWindowData(type);
    if (!data) return nullptr;
    // Made when first asked for, and kept in the entry for later calls. It starts switched off, so
    // that asking for a window does not show it. An entry with neither window nor template gives
    // null.
    if (!data->window && data->windowTemplate) {
        data->window = &data->windowTemplate->Create(&Object());
        data->window->SetActive(false);
    }
    return data->window;
}

void MainMenuWindowsInfo::OpenWindow(WindowType type) {
    if (type == WindowType::None) return;
    const Ref<MenuHistory> history = MainMenuManager::I->menuHistory;
    const MainMenuWindowData* data = GetWindowData(type);
    // The scene name is tested first, so a template beside it is not built for nothing.
    if (data && !data->sceneName.empty()) {
        history->GoToScene(data->sceneName);
    } else {
        history->GoToScreen(GetWindow(type));
    }
}

// --- The store

// While another screen makes way it would not open, and would begin at this page another time.
void MainMenuWindowsInfo::OpenStore(StoreSubPageBehavior::SubPageType type, WindowType next) {
    const Ref<StoreFullscreenWindowBehavior> store =
        GetWindow<StoreFullscreenWindowBehavior>(WindowType::Store);
    if (!store || openStore || MainMenuManager::I->menuHistory->CanNotSwitchWindow()) return;
    // A closed store must know its page and what follows it before it opens. An open one just
    // changes its page, unless it is already there, and then next is not used.
    if (!store->IsShown) {
        store->SetCurrentPageBeforOpenWindow(type);
        store->OpenAfterCloseWindowNextPage(next);
        OpenWindow(WindowType::Store);
    } else if (!store->SameAsOpenPage(type)) {
        openStore = Start(OpenStoreAtPage(type, false));
    }
}

Routine MainMenuWindowsInfo::OpenStoreAtPage(StoreSubPageBehavior::SubPageType type, bool wait) {
    if (wait) co_await Seconds(secondsUntilStorePage);
    GetWindow<StoreFullscreenWindowBehavior>(WindowType::Store)->SwitchPage(type);
}

void MainMenuWindowsInfo::ResetStoreNext() {
    const Ref<StoreFullscreenWindowBehavior> store =
        GetWindow<StoreFullscreenWindowBehavior>(WindowType::Store);
    // A page switch that is still running keeps what was set to follow the store.
    if (store && !openStore) store->OpenAfterCloseWindowNextPage(WindowType::None);
}

// --- Rooms and matches

void MainMenuWindowsInfo::OpenRooms(const RoomPromotionInfo& wanted) {
    // Works without a menu too: that, or a missing rooms window, ends in a log entry.
    const Ref<MainMenuWindowsInfo> windows = MainMenuManager::I ? MainMenuManager::I->info : nullptr;
    const Ref<RoomBigBlocksGrid> rooms =
        windows ? windows->GetWindow<RoomBigBlocksGrid>(WindowType::RoomScroll) : nullptr;
    if (!rooms) return Log::Error("The menu has no rooms to choose from");
    // The wanted room is set before the window opens.
    rooms->SetScrollToRoom(wanted);
    windows->OpenWindow(WindowType::RoomScroll);
}

void MainMenuWindowsInfo::OpenMatchmaking(bool twoPlayer, int prize, bool isOffline) {
    // The prize is second here but last in the longer form, and this search is not a challenge. As
    // bool and int convert into each other silently, a mixed-up order would still compile.
    OpenMatchmaking(twoPlayer, false, isOffline, prize);
}

void MainMenuWindowsInfo::OpenMatchmaking(bool twoPlayers, bool isChallenge, bool isOffline, int prize) {
    // Just two sizes are possible: true gives 2 players, false 4.
    const MatchmakingWindow::Search search{.playerCount = twoPlayers ? 2 : 4,
                                           .prize = prize,
                                           .isOffline = isOffline,
                                           .isChallenge = isChallenge};
    Open(&MatchmakingWindow::ShowWindow, search);
}

void MainMenuWindowsInfo::OpenTournamentMatchmaking() {
    Open(&MatchmakingWindow::ShowTournamentMatchmaking);
}

// --- Scenes over the menu

// Over the table, where there is no menu, it fills the screen.
void MainMenuConnector::Created() {
    // The menu goes first if there is one. With neither menu nor table, the object stays where it
    // is.
    if (MainMenuManager::I) {
        JoinMenu();
    } else if (Level::I) {
        Object().SetParent(Level::I->DynamicElementScript->MovingPanel(), false);
        Object().SetScale(1);
        Place place;
        place.anchorMin = glm::vec2(0);
        place.anchorMax = glm::vec2(1);
        // With the anchors at opposite corners of the panel, a size of 0 fills it exactly.
        place.size = glm::vec2(0);
        Object().SetPlace(place);
    }
}

// If the player has gone elsewhere meanwhile, it is not shown.
void MainMenuConnector::JoinMenu() {
    const Ref<SceneObject> windows = &MainMenuManager::I->info->Object();
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    // Noted now, because the history may name another scene by the time this one is destroyed.
    scene = history.UploadedSceneName();
    Object().SetParent(windows, !Object().IsInterface());
    if (!window) return;
    window->SetParent(windows);
    history.GoToScreen(&Object());
    // GoToScreen can leave the current screen as it was, so the result is checked. Destroying the
    // object then also takes its window and its scene along, through Destroyed.
    if (history.CurrentScreen() != &Object()) Object().Destroy();
}

void MainMenuConnector::Destroyed() {
    // JoinMenu hung the window under the menu's windows, not under this object, so it does not go
    // by itself.
    if (window) window->Destroy();
    if (scene.empty()) return;
    Scenes::Remove(scene);
    const Ref<MenuHistory> history = MainMenuManager::I ? MainMenuManager::I->menuHistory : nullptr;
    // The name is cleared only if it is still this scene's, so that one loaded since is not
    // forgotten.
    if (history && history->UploadedSceneName() == scene) history->SetUploadedSceneName({});
}
