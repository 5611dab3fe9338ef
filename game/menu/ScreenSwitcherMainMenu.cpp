/*
 * Moves the menu from one screen to the next. GoToScreen and Back choose the target, set the
 * bottom buttons and call SwitchScreens, which ends a switch under way, hides the old screen and
 * shows the new one after a delay. currentScreen changes at once, while leavingScreen holds the
 * old one until FinishSwitchHide has put it away. The two routine handles also tell that a switch
 * is on, and GoToScreen and Back do nothing until it is over. SwitchButtons has to run before
 * SwitchScreens, because it looks at the screen that is being left.
 */
#include "game/menu/ScreenSwitcherMainMenu.h"

#include "engine/App.h"
#include "engine/draw/PicturesAhead.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Log.h"
#include "engine/ui/GroupOpacity.h"
#include "game/data/Situation.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/ScreenElementsState.h"
#include "game/menu/bars/BottomButton.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/scenery/RoomLoader.h"
#include "game/social/friends/ChallengeFriendsWindowBehavior.h"
#include "game/social/friends/FriendsEntrance.h"
#include "game/store/StoreFullscreenWindowBehavior.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float secondsBetweenHides = 0.15f;
constexpr float secondsBetweenShows = 0.2f;
constexpr float secondsUntilBlocks = 0.2f;
constexpr float secondsUntilWindow = 0.5f; // and until blocks, if a window has to go first
constexpr float secondsOverScene = 1;      // that the overlay stays once the scene is there

std::vector<Ref<SceneObject>>& History() {
    return MainMenuManager::I->menuHistory->history;
}

// Null counts as not fullscreen, so currentScreen can be asked about even before the first screen
// has come.
bool IsFullscreen(const Ref<SceneObject>& screen) {
    return screen && screen->Get<FullscreenWindowBehavior>();
}

bool ShowsRooms(const Ref<SceneObject>& screen) {
    const Ref<BigBlocksGrid> grid = screen ? screen->Get<BigBlocksGrid>() : nullptr;
    return grid && grid->IsRoomSelectWindow();
}

}

void ScreenSwitcherMainMenu::Fields(FieldList& f) {
    f("bottomButtons", bottomButtons);
    f("mainMenuScene", mainMenuScene);
}

// --- Where the player is

void ScreenSwitcherMainMenu::SwitchWindow(Ref<IWindow> window) {
    if (window) SwitchWindow(window->WindowType());
}

Ref<SceneObject> ScreenSwitcherMainMenu::MainMenu() const {
    return MainMenuManager::I->abTestContainer->mainMenuScrollDefault;
}

Ref<SceneObject> ScreenSwitcherMainMenu::LeaderboardsScreen() const {
    return MainMenuManager::I->abTestContainer->leaderboardA;
}

bool ScreenSwitcherMainMenu::CanNotSwitchWindow() const {
    return showRoutine || hideRoutine || MainMenuManager::I->menuHistory->IsAnimationPlaying ||
           std::ranges::any_of(bottomButtons, [](const auto& button) { return button->Switching(); });
}

// A page of the store that turns is no change of screens.
bool ScreenSwitcherMainMenu::IsInWayOf(const SceneObject&) const {
    // While the history's animation plays this is false, even if a screen is coming or going at
    // the same time.
    return CanNotSwitchWindow() && !MainMenuManager::I->menuHistory->IsAnimationPlaying;
}

// --- From screen to screen

void ScreenSwitcherMainMenu::GoToScreen(Ref<SceneObject> target, bool saveInHistory) {
    if (!target || CanNotSwitchWindow()) return;
    if (!target->Get<ChallengeFriendsWindowBehavior>()) return OpenScreen(target, saveInHistory);
    // When the callback runs, the target may be gone or another switch may have begun, so both are
    // checked again.
    EnterFriends({this, [=, this] {
                      if (target && !CanNotSwitchWindow()) OpenScreen(target, saveInHistory);
                  }});
}

// Who chooses a room to challenge a friend comes back to his friends.
void ScreenSwitcherMainMenu::OpenScreen(Ref<SceneObject> target, bool saveInHistory) {
    std::vector<Ref<SceneObject>>& history = History();
    // A screen of blocks is kept whatever follows it, a fullscreen window only if rooms come next.
    // So Back leads from the rooms to the friends window, but not from one plain window to
    // another.
    const bool isKept = saveInHistory && currentScreen && currentScreen != target &&
                        (!IsFullscreen(currentScreen) || ShowsRooms(target));
    // A screen that is already in the list keeps its earlier place: with A and B stored, leaving A
    // again still gives A, B.
    if (isKept && std::ranges::find(history, currentScreen) == history.end())
        history.push_back(currentScreen);
    if (ShowsRooms(target)) SetCameraAtTable();
    SwitchButtons(*target);
    SwitchScreens(target);
}

// Behind all others lies the menu itself.
void ScreenSwitcherMainMenu::Back() {
    if (CanNotSwitchWindow()) return;
    const Ref<SceneObject> menu = MainMenu();
    // Without a connection the row of robots takes the place of the menu.
    const bool isOffline =
        CurrentWindow() == WindowType::OfflineGameScreen && Situation::LostConnectionMain();
    // Nothing lies behind these screens, so Back leaves the app.
    if (currentScreen == menu || CurrentWindow() == WindowType::LoginScreen || isOffline) return App::Quit();
    if (ReturnFromStore()) return;
    // A window can use up the step itself by answering true; the history then stays as it is.
    if (IsFullscreen(currentScreen) && currentScreen->Get<FullscreenWindowBehavior>()->StepBack()) return;

    std::vector<Ref<SceneObject>>& history = History();
    std::erase_if(history, [](const Ref<SceneObject>& screen) { return !screen; }); // gone with its scene
    // The latest screen comes first: from A, B the player gets to B, and A is left for the next
    // time.
    const Ref<SceneObject> target = history.empty() ? menu : history.back();
    if (!history.empty()) history.pop_back();
    if (target == menu) LeaveRooms();
    if (ShowsRooms(target)) SetCameraAtTable();
    SwitchButtons(*target);
    SwitchScreens(target);
}

// To the window that sent the player there.
bool ScreenSwitcherMainMenu::ReturnFromStore() {
    const Ref<StoreFullscreenWindowBehavior> store =
        currentScreen ? currentScreen->Get<StoreFullscreenWindowBehavior>() : nullptr;
    const WindowType sender = store ? store->OpenAfterClose() : WindowType::None;
    MainMenuWindowsInfo& windows = *MainMenuManager::I->info;
    // Comes after the sender has been read, and on each Back that gets this far, even from a
    // screen that is no store.
    windows.ResetStoreNext();
    // False lets Back go on with the window's own step and the history.
    if (sender == WindowType::None || !windows.GetWindowData(sender)) return false;
    if (const Ref<IWindow> window = windows.GetWindow<IWindow>(sender)) window->ReturnFromStore(sender);
    windows.OpenWindow(sender);
    return true;
}

void ScreenSwitcherMainMenu::LeaveRooms() {
    if (RoomLoader::I) RoomLoader::I->Clear();
    if (ColorfulUIData::I) ColorfulUIData::I->BackToDefault();
    // Only the note changes here, the camera is not moved. Without it SetCameraAtTable would
    // return early the next time rooms are opened.
    currentPosition = MainMenuCameraPosition::AwayFromTable;
}

// One that is still coming or going does so at once.
void ScreenSwitcherMainMenu::SwitchScreens(Ref<SceneObject> target) {
    SwitchWindow(target->Get<IWindow>());
    ReadPicturesAhead(*target);
    const Ref<SceneObject> old = std::exchange(currentScreen, target);
    // The target is already here or on its way, so nothing is hidden or started again. If it is
    // current but inactive with no routine to show it, the switch goes on.
    if (old == target && (showRoutine || target->IsActive())) return ReleaseButtons();
    Stop(showRoutine);
    Stop(hideRoutine);
    // A stopped routine never reaches its own end, so the screen it was hiding is put away here;
    // otherwise it would stay active under the new one. This must come before BlockButtons,
    // because it releases the buttons.
    FinishSwitchHide();
    BlockButtons();
    const bool isSlow = IsFullscreen(old) || IsFullscreen(target);
    // The new screen waits 0.5 seconds if either side is a fullscreen window, and 0.2 between two
    // others.
    const float delay = isSlow ? secondsUntilWindow : secondsUntilBlocks;
    if (old) HideScreen(old);
    showRoutine = Start(IsFullscreen(target) ? ShowWindow(target, delay) : ShowBlocks(target, delay));
}

// On its way out nothing in it can be pressed.
void ScreenSwitcherMainMenu::HideScreen(Ref<SceneObject> screen) {
    leavingScreen = screen;
    GroupOpacity::Of(*screen).isInteractive = false;
    if (screen->IsActive() && IsFullscreen(screen)) {
        hideRoutine = Start(HideWindow(screen));
    } else if (screen->IsActive() && screen->Get<IBlocksScreen>()) {
        hideRoutine = Start(HideBlocks(screen));
    } else {
        // An inactive screen, or one that is neither window nor blocks, has no way out to play and
        // is put away at once.
        FinishSwitchHide();
    }
}

Routine ScreenSwitcherMainMenu::HideWindow(Ref<SceneObject> screen) {
    const Ref<FullscreenWindowBehavior> window = screen->Get<FullscreenWindowBehavior>();
    window->HideWindow();
    // This is the least it takes; the next line waits on for slower windows. A PanelWindow, for
    // one, switches itself off only after 0.8 seconds.
    co_await Seconds(secondsUntilWindow);
    co_await While([=] { return window && window->IsActive() && window->IsShown; }); // it still moves out
    FinishSwitchHide();
}

Routine ScreenSwitcherMainMenu::HideBlocks(Ref<SceneObject> screen) {
    const Ref<IBlocksScreen> blocks = screen->Get<IBlocksScreen>();
    blocks->SetScrollActive(false);
    const std::vector<Ref<BlockBehavior>> visible = blocks->GetVisibleItems();
    // The last loop waits for this mark to go out on each block, so it is set on all of them
    // before the first one moves.
    for (const Ref<BlockBehavior>& block : visible) block->isShowing = true;
    for (const Ref<BlockBehavior>& block : visible) {
        if (block) block->HideBlock();
        // Four blocks start at 0, 0.15, 0.3 and 0.45 seconds. A block may be gone after such a
        // pause, hence the checks for null.
        co_await Seconds(secondsBetweenHides);
    }
    for (const Ref<BlockBehavior>& block : visible) co_await While([=] { return block && block->isShowing; });
    FinishSwitchHide();
}

void ScreenSwitcherMainMenu::FinishSwitchHide() {
    // The exchange empties leavingScreen, so a second call puts nothing away twice and only
    // releases the buttons.
    if (const Ref<SceneObject> screen = std::exchange(leavingScreen, nullptr)) {
        const Ref<IBlocksScreen> blocks = screen->Get<IBlocksScreen>();
        if (blocks) blocks->Hide();
        screen->SetActive(false);
        // Gives back what HideScreen took, or the screen could not be pressed when it is shown
        // again.
        GroupOpacity::Of(*screen).isInteractive = true;
        if (screen->Get<MainMenuConnector>()) screen->Destroy(); // it comes anew with its scene
    }
    ReleaseButtons();
}

// Its blocks stand where they belong before they are seen.
Routine ScreenSwitcherMainMenu::ShowBlocks(Ref<SceneObject> target, float delay) {
    co_await Seconds(delay);
    target->SetActive(true);
    const Ref<IBlocksScreen> screen = target->Get<IBlocksScreen>();
    if (!screen) co_return;
    for (const Ref<BlockBehavior>& block : screen->GetItems()) block->PrepareForShowRotation();
    co_await NextFrame();
    screen->SetScrollActive(true);
    const std::vector<Ref<BlockBehavior>> visible = screen->GetVisibleItems();
    // Blocks out of view are shown without a pause, so only the visible ones take time: three of
    // them start at 0, 0.2 and 0.4 seconds.
    for (const Ref<BlockBehavior>& block : screen->GetItems()) {
        if (std::ranges::find(visible, block) == visible.end()) block->ShowBlock();
    }
    for (const Ref<BlockBehavior>& block : visible) {
        if (block) block->ShowBlock();
        co_await Seconds(secondsBetweenShows);
    }
}

Routine ScreenSwitcherMainMenu::ShowWindow(Ref<SceneObject> target, float delay) {
    co_await Seconds(delay);
    target->SetActive(true);
    const Ref<FullscreenWindowBehavior> window = target->Get<FullscreenWindowBehavior>();
    window->ShowWindow();
    // Keeps showRoutine running until the window is fully there or gone, and so holds off
    // GoToScreen and Back until then.
    co_await Until([=] { return !window || window->IsShown; });
}

// --- A scene over the menu

void ScreenSwitcherMainMenu::GoToScene(std::string_view scene) {
    // The routine outlives this call, and the text behind the view may not, so it gets a string of
    // its own.
    if (CanGoToScene()) loadingScene = Start(LoadOverMenu(std::string(scene)));
}

Routine ScreenSwitcherMainMenu::LoadOverMenu(std::string scene) {
    // Lives as long as the routine, so it covers the loading and the second after it.
    const LoadingCover cover;
    UploadedSceneName = scene;
    co_await Scenes::Add(scene);
    co_await Seconds(secondsOverScene);
}

// --- The bottom bar

void ScreenSwitcherMainMenu::SwitchButtons(const SceneObject& target) {
    const Ref<ScreenElementsState> roles = target.Get<ScreenElementsState>();
    for (std::size_t i = 0; i < bottomButtons.size(); ++i) {
        // Buttons without a role get None, so none keeps the role of the screen before. With four
        // roles and five buttons, the fifth would be such a one.
        const bool isUsed = roles && roles->useBottomButtons && i < roles->bottomButtonStates.size();
        const BottomButtonState role = isUsed ? roles->bottomButtonStates[i] : BottomButtonState::None;
        bottomButtons[i]->PrepareForNewState(role, IsFullscreen(currentScreen));
    }
}

void ScreenSwitcherMainMenu::BlockButtons() {
    for (const Ref<BottomButton>& button : bottomButtons) button->BlockButton();
}

void ScreenSwitcherMainMenu::ReleaseButtons() {
    for (const Ref<BottomButton>& button : bottomButtons) button->ReleaseButton();
}

// --- The rest of the menu

void ScreenSwitcherMainMenu::SetCameraAtTable() {
    if (currentPosition == MainMenuCameraPosition::AtTable) return;
    if (const Ref<MainMenuCameraBehavior> camera = MainMenuManager::I->mainCamera) camera->StartMoveToTable();
    currentPosition = MainMenuCameraPosition::AtTable;
}

void ScreenSwitcherMainMenu::SettingsTabPress(SettingsTabType type) {
    const Ref<SceneObject> settings = MainMenuManager::I->abTestContainer->settingsWindowA;
    const Ref<ISettingsTabs> tabs = settings ? settings->Get<ISettingsTabs>() : nullptr;
    // Without a settings window, or with one that has no tabs, the press is passed over.
    if (tabs) tabs->TabButtonPress(type);
}
